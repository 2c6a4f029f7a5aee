using Game.Stats;

namespace AutoPlayer;

/// <summary>Gives a new player the progress of one who comes to a dungeon for the first time.</summary>
public static class GrownPlayer
{
    // The dungeon from which on the player has each item.
    private static readonly (int Dungeon, int Item)[] gear =
    [
        (1, 1101), (2, 1103), (13, 1104), (36, 1105),
        (4, 5101), (4, 5201), (4, 5301), (5, 5401),
        (6, 5102), (6, 5202), (8, 5302), (8, 5402),
        (10, 5203), (12, 5103), (15, 5303), (17, 5403),
        (24, 5204), (28, 5104), (32, 5304), (36, 5404),
        (45, 5205), (50, 5105), (54, 5305), (58, 5405),
    ];

    // The dungeons after which he can pay for each star, with the medals that he has won by then. The fever needs the first star.
    private static readonly int[] stars = [3, 7, 19, 43];

    private static readonly WeaponSubCategory[] kinds = [WeaponSubCategory.Point, WeaponSubCategory.Area, WeaponSubCategory.Bow, WeaponSubCategory.Etc];
    private static readonly ItemGrade[] bands = [ItemGrade.A, ItemGrade.S, ItemGrade.SS];

    /// <summary>Clears all earlier dungeons, and gives the player the rank, equipment and training for exactly the power that the dungeon requires.</summary>
    public static void GrowUpTo(int dungeon, CombatRate rate)
    {
        GetTo(dungeon);
        var data = DataBase.Current;
        var (rank, lobby) = (data.GetOperationRank(), data.GetLobby());
        RaiseCamp(dungeon);
        foreach (var (_, id) in gear.Where(piece => piece.Dungeon <= dungeon))
        {
            if (data.Tables.FindItem(id).ItemType == ItemType.Equipment)
                lobby.GetInventory().AddNewItem(id, 0);
            else
                lobby.GetInventory().AddItem(id, 1);   // companions are stacked
            var uid = lobby.GetInventory().GetItemsInIdOrder().Last(item => item.GetId() == id).GetUid();
            lobby.GetEquipment().SetEquipped(data.Tables.FindEquipment(id).Category, uid);
        }
        var hero = lobby.GetHeroDatas().GetHero(data.SelectedHero);
        hero.SetStar(stars.Count(first => first <= dungeon));
        hero.AutoAssignPrimaryPoints();
        var need = data.Tables.FindDungeonCombat(dungeon).RecommendCombat;
        for (rate.RecalculateCombatRate(); rate.CurrentCombatRate < need && FindTraining() is { } next; rate.RecalculateCombatRate())
            rank.TrainWeaponBand(next.Kind, next.Band);
    }

    /// <summary>Raises the camp to the rank of a player who comes to that dungeon.</summary>
    public static void RaiseCamp(int dungeon)
    {
        var (tables, rank) = (DataBase.Current.Tables, DataBase.Current.GetOperationRank());
        while (tables.FindOperationRank(rank.GetLevel()) is { Dungeon: > 0 and var last } && last < dungeon)
            rank.LevelUp();
    }

    /// <summary>Completes the quests of the guide up to the first one that asks for this.</summary>
    public static void FollowGuideTo(RecordType asked)
    {
        while (DataBase.Current.GetQuest().GetCurrentGuideQuest() is var quest && quest.IsValid() && !quest.Asks(asked))
            quest.Reward();
    }

    /// <summary>Marks all earlier dungeons as cleared.</summary>
    public static void GetTo(int dungeon)
    {
        var (data, record) = (DataBase.Current, DataBase.Current.GetRecord());
        var world = data.Tables.FindDungeon(dungeon).WorldType;
        record.SetRecord(RecordType.TopDungeon, dungeon - 1);
        record.SetRecord(RecordType.CurrentDungeon, dungeon);
        record.SetRecord(RecordType.CurrentWorld, (int)world);
        foreach (var row in data.Tables.FindRows<RowStar>(row => row.Id < dungeon).ToList())
        {
            var star = data.GetWorldMap().GetDungeonStar(row.Id);
            star.SetStar1();
            star.Reward(1);
        }
        record.SetRecord(RecordType.StarCount, Math.Max(record.GetRecord(RecordType.StarCount, 0), data.GetWorldMap().GetTotalStars()));
        if (world == WorldType.World1)
            return;
        var area = data.GetWorldMap().GetArea();
        area.OpenFirstArea();
        foreach (var row in data.Tables.FindRows<RowDungeon>(row => row.Id < dungeon).ToList())
            area.OnDungeonCleared(row.Id);
        area.ClearPendingOpenArea();
    }

    /// <summary>The training that costs least, which most players choose first.</summary>
    internal static (WeaponSubCategory Kind, ItemGrade Band)? FindTraining()
    {
        var (tables, rank, items) = (DataBase.Current.Tables, DataBase.Current.GetOperationRank(), DataBase.Current.GetLobby().GetInventory());
        var open = kinds.SelectMany(_ => bands, (kind, band) => (Kind: kind, Band: band))
            .Where(one => rank.GetMaxWeaponLevel(one.Kind, one.Band) < rank.WeaponLevelCap && items.GetFixedWeaponItemsBy(one.Kind, one.Band).Any()).ToList();
        return open.Count == 0 ? null
            : open.MinBy(one => tables.FindOperationRankWeapon(rank.GetMaxWeaponLevel(one.Kind, one.Band), one.Band).Cost);
    }
}
