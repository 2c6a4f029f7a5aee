/*
 * Groups the saved state kept between runs into one object, whose parts LobbyDataWrapper wraps for
 * reading and changing.
 */
namespace Game.Data.Lobby;

/// <summary>Everything outside a run.</summary>
public sealed class LobbyData
{
    public ActionPointData actionPointData = new();
    public EquipmentData equipment = new();
    public InventoryData inventory = new();
    public HeroDatas heroDatas = new();
    public StartItemsData startItems = new();
    public List<SummonData> summons = [];
    public FortuneData fortune = new();
    public LaboratoryData laboratory = new();
    public RankingData ranking = new();
    public IdleDungeonData idleDungeon = new();

    /// <summary>
    /// StartItemsData.Default draws its first offer from the tables, so DataBase.Current.Tables
    /// must be usable before this is called.
    /// </summary>
    public static LobbyData Default() => new()
    {
        actionPointData = ActionPointData.Default(),
        heroDatas = HeroDatas.Default(),
        startItems = StartItemsData.Default(),
    };
}
