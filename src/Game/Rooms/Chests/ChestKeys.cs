namespace Game.Rooms.Chests;

/// <summary>What opens chests: keys of the run, one kind that the player keeps, and action points.</summary>
internal static class ChestKeys
{
    public const int ActionPoint = 9999;
    private const int LobbyKey = 9701;

    /// <summary>The key, or what may stand in for one that the player lacks; 0 for chests without.</summary>
    public static int Choose(int keyId, bool ableActionPoint) =>
        keyId != 0 && ableActionPoint && GetHeldAmount(keyId) < 1 ? ActionPoint : keyId;

    public static int GetHeldAmount(int itemId) => itemId switch
    {
        LobbyKey => DataBase.Current.GetLobby().GetInventory().GetAmount(itemId),
        ActionPoint => DataBase.Current.GetLobby().GetActionPointData().GetActionPoint(),
        _ => DataBase.Current.GetDungeon().GetInventory().GetAmount(itemId),
    };
}
