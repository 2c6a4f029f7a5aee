namespace Game.Rooms.Chests;

/// <summary>What opens chests: keys of the run, one kind that the player keeps, and action points.</summary>
internal static class ChestKeys
{
    /// <summary>The key, or what may stand in for one that the player lacks; 0 for chests without.</summary>
    public static int Choose(int keyId, bool ableActionPoint) =>
        keyId != 0 && ableActionPoint && GetHeldAmount(keyId) < 1 ? ItemIds.ActionPoint : keyId;

    public static int GetHeldAmount(int itemId) => itemId switch
    {
        ItemIds.ChestKey => DataBase.Current.GetLobby().GetInventory().GetAmount(itemId),
        ItemIds.ActionPoint => DataBase.Current.GetLobby().GetActionPointData().GetActionPoint(),
        _ => DataBase.Current.GetDungeon().GetInventory().GetAmount(itemId),
    };
}
