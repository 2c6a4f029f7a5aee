namespace Game.UI.Lobby.Camp.Fortune;

/// <summary>The fields of the wheel of fortune, counted clockwise from the top. Similar buffs have one field together.</summary>
internal static class WheelField
{
    private const int Present = 1;

    public static readonly string[] Icons =
        ["icon/damage", "pickup/gem", "icon/health", "pickup/gold", "icon/speed", "icon/shop", "icon/time", "icon/skull"];

    private static DataBase Data => DataBase.Current;

    /// <summary>The field with the item or buff that the player has won today.</summary>
    public static int FindToday()
    {
        var fortune = Data.GetLobby().GetFortune();
        return fortune.HasBuff() ? Find(Data.Tables.FindFortuneBuff(fortune.GetBuffId()).ActionType) : Present;
    }

    private static int Find(FortuneActionType action) => action switch
    {
        FortuneActionType.MaxHealth => 2,
        FortuneActionType.IncreaseGold => 3,
        FortuneActionType.MoveSpeed => 4,
        FortuneActionType.ShopDiscount => 5,
        FortuneActionType.IncreaseTime => 6,
        FortuneActionType.DamageNormalMonster or FortuneActionType.DamageEliteMonster or FortuneActionType.DamageBossMonster => 7,
        _ => 0,
    };
}
