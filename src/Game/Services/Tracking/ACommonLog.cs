namespace Game.Services.Tracking;

/// <summary>Turns moments of play into lines of the maker's log. That log is not there yet, so nothing is written.</summary>
public static class ACommonLog
{
    /// <summary>Tells the log how far the player is, for all lines that follow.</summary>
    public static void RefreshContext(IPoolable ctx, int? dungeonId = null) { }

    public static void RunStarted(IPoolable ctx) { }

    /// <summary>A floor was cleared.</summary>
    public static void FloorCleared(IPoolable ctx, int dungeonId, int clearedStageId) { }

    /// <summary>The hero has fallen.</summary>
    public static void FloorFailed(IPoolable ctx) { }

    public static void GaveUp(IPoolable ctx) { }

    /// <param name="ctx">Whoever reports.</param>
    /// <param name="points">The points spent on each stat.</param>
    public static void HeroStatsUpgraded(IPoolable ctx, IReadOnlyDictionary<string, int> points) { }

    public static void ShopItemShown(IPoolable ctx, int itemId, int price) { }

    public static void ShopItemBought(IPoolable ctx, int itemId, int price) { }

    /// <summary>The player has more of a currency, or less.</summary>
    public static void CurrencyChanged(IPoolable ctx, CurrencyParam param, bool increase) { }
}
