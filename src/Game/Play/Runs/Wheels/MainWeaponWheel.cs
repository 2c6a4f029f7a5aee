using Game.Fights.Characters.Heroes;

namespace Game.Play.Runs.Wheels;

/// <summary>Draws by lot which large gun the hero gets at the beginning of a run.</summary>
public static class MainWeaponWheel
{
    private const int FirstArea = 1;

    private static readonly WeaponSubCategory[] kinds =
        [WeaponSubCategory.Point, WeaponSubCategory.Area, WeaponSubCategory.Bow, WeaponSubCategory.Etc];

    private static IRandom Random => Framework.GetInstance().GetRandom();

    private static ITableStore Tables => DataBase.Current.Tables;

    private static InventoryDataWrapper Owned => DataBase.Current.GetLobby().GetInventory();

    /// <summary>The draw in a new player's first lesson, which always gives the same gun.</summary>
    public static WheelDraw DrawLesson()
    {
        return new WheelDraw([.. kinds.Select(kind => FindFirst(kind, ItemGrade.C)), FindFirst(WeaponSubCategory.Point, ItemGrade.B)], 0);

        static WheelField FindFirst(WeaponSubCategory kind, ItemGrade grade) =>
            ToField(WeaponNewQueries.GetWeaponsByCategorySubCategoryGrade(Tables, WeaponCategory.Fixed, kind, grade).FirstOrDefault().Id);
    }

    public static WheelDraw Draw(APlayer? hero)
    {
        var run = DataBase.Current.GetDungeon();
        var stage = run.GetStage();
        var entries = DataBase.Current.GetRecord().GetRecord(RecordType.EnterDungeon, 0);
        var planned = FixedStages.Current.FindWeapon(stage.GetDungeon(), stage.GetStage(), entries);
        var isLucky = false;
        List<int> weapons = planned != null
            ? [planned.succeedWeaponId, planned.failedWeaponId1, planned.failedWeaponId2, planned.failedWeaponId3, planned.failedWeaponId4]
            : PickWeapons(run, hero, out isLucky);
        weapons = [.. Random.Pick(weapons, weapons.Count)];
        var landing = planned != null ? weapons.IndexOf(planned.succeedWeaponId) : Random.Range(0, weapons.Count - 1);
        return new WheelDraw([.. weapons.Select(ToField)], landing, isLucky);
    }

    // Picks one gun of each of the four kinds, all of one grade, and a fifth gun of another grade.
    private static List<int> PickWeapons(DungeonDataWrapper run, APlayer? hero, out bool isLucky)
    {
        isLucky = false;
        if (run.IsSubDungeon())
            return PickWeapons(ItemGrade.A, ItemGrade.S, ItemGrade.SS);
        var better = Runtime.Current.Settings.GetInt(StoredNotes.BetterGuns, 0);
        if (better == 2)
            return PickWeapons(ItemGrade.S, ItemGrade.SS);
        isLucky = better == 0 && hero?.Stats.RollRelic(RelicActionType.RouletteUpgrade, 0) == true;
        if (better == 1 || isLucky)
            return PickWeapons(ItemGrade.A, ItemGrade.S);
        return Tables.FindDungeon(run.GetStage().GetDungeon()).Area == FirstArea
            ? PickWeapons(ItemGrade.B, ItemGrade.C)
            : PickWeapons(ItemGrade.C, ItemGrade.B);
    }

    private static List<int> PickWeapons(ItemGrade grade, params ItemGrade[] fifth) =>
        [.. kinds.Select(kind => PickWeapon(row => row.SubCategory == kind, grade)), PickWeaponOfGrades(fifth)];

    private static int PickWeaponOfGrades(params ItemGrade[] grades) => PickWeapon(_ => true, grades);

    // Picks a suitable gun, if possible one that the player owns.
    private static int PickWeapon(Func<RowWeaponNew, bool> isWanted, params ItemGrade[] grades)
    {
        var owned = Owned.GetFixedWeaponItems().Select(item => Tables.FindWeaponNew(item.GetId()))
            .Where(row => row.Category == WeaponCategory.Fixed && grades.Contains(row.Grade) && isWanted(row)).ToList();
        var weapons = owned.Count > 0
            ? owned
            : [.. WeaponNewQueries.GetWeaponsByCategoryGrade(Tables, WeaponCategory.Fixed, grades[0]).Where(isWanted)];
        return Random.Pick(weapons, 1).FirstOrDefault().Id;
    }

    private static WheelField ToField(int weaponId) => WheelField.OfWeapon(WeaponRouletteEntity.Drop, weaponId, 0);
}
