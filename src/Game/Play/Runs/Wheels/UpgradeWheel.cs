namespace Game.Play.Runs.Wheels;

/// <summary>The wheel that may upgrade or exchange the hero's large gun, or give loot.</summary>
public sealed class UpgradeWheel
{
    private const int ImprovingStage = 2;   // the wheel of the second stage always gives a better gun, if there is one

    private readonly RowWeaponNew held;
    private readonly int enforce;
    private readonly int mostEnforce;
    private readonly Dictionary<ItemGrade, Queue<int>> others = [];

    private UpgradeWheel(int heldWeaponId)
    {
        held = Tables.FindWeaponNew(heldWeaponId);
        var record = DataBase.Current.GetDungeon().GetHero().GetFixedWeapon();
        (enforce, mostEnforce) = (record.GetEnforce(), record.GetMaxEnforce());
    }

    private static IRandom Random => Framework.GetInstance().GetRandom();

    private static ITableStore Tables => DataBase.Current.Tables;

    public static WheelDraw Draw(int heldWeaponId) => new UpgradeWheel(heldWeaponId).Draw();

    private WheelDraw Draw()
    {
        var stage = DataBase.Current.GetDungeon().GetStage();
        var grade = Tables.FindItem(held.Id).ItemGrade;
        var rows = WeaponRouletteQueries.BuildRouletteSet(Tables, stage.GetDungeon(), grade, WheelDraw.FieldCount)
            .Take(WheelDraw.FieldCount).ToList();
        var landing = Random.Range(0, rows.Count - 1);
        if (stage.GetStage() == ImprovingStage
            && rows.FindIndex(row => row.Entity is WeaponRouletteEntity.GradeUp or WeaponRouletteEntity.GradeUpPlus) is >= 0 and var better)
        {
            landing = better;
        }
        CountResult(rows[landing].Entity);
        return new WheelDraw([.. rows.Select(MakeField)], landing, IsWon: rows[landing].Entity != WeaponRouletteEntity.Pass);
    }

    // Makes a field of the wheel. If the hero's gun does not allow what the table names, the field gives loot.
    private WheelField MakeField(RowWeaponRoulette row) => row.Entity switch
    {
        WeaponRouletteEntity.Pass => WheelField.OfWeapon(row.Entity, held.Id, enforce),
        WeaponRouletteEntity.Change => MakeExchange(row, held.Grade),
        WeaponRouletteEntity.GradeUp => MakeExchange(row, held.Grade + 1),
        WeaponRouletteEntity.GradeUpPlus => MakeExchange(row, held.Grade + 2),
        WeaponRouletteEntity.Enforce => MakeImprovement(row, enforce + 1),
        WeaponRouletteEntity.EnforcePlus => MakeImprovement(row, enforce + 2),
        _ => MakeLoot(row.Drop),
    };

    private WheelField MakeExchange(RowWeaponRoulette row, ItemGrade grade)
    {
        if (!others.TryGetValue(grade, out var weapons))
            others[grade] = weapons = BuildCandidateQueue(grade);
        return weapons.TryDequeue(out var weapon) ? WheelField.OfWeapon(row.Entity, weapon, enforce) : MakeLoot(row.Drop);
    }

    private WheelField MakeImprovement(RowWeaponRoulette row, int improved) =>
        improved <= mostEnforce ? WheelField.OfWeapon(row.Entity, held.Id, improved) : MakeLoot(row.Drop);

    private static WheelField MakeLoot(int dropId)
    {
        var drops = ItemDropQueries.RollDrops(Tables, dropId).ToList();
        var first = drops.FirstOrDefault();
        return new WheelField(WeaponRouletteEntity.Drop, first.Id, 0, drops.Where(drop => drop.Id == first.Id).Sum(drop => drop.Amount), drops);
    }

    /// <summary>Finds guns of a grade that are of the same kind as the hero's gun. Those of high grades are included only if the player owns them.</summary>
    private Queue<int> BuildCandidateQueue(ItemGrade grade)
    {
        var inventory = DataBase.Current.GetLobby().GetInventory();
        List<int> weapons = grade <= ItemGrade.A
            ? [.. WeaponNewQueries.GetWeaponsByCategorySubCategoryGrade(Tables, WeaponCategory.Fixed, held.SubCategory, grade).Select(row => row.Id)]
            : [];
        weapons.AddRange(inventory.GetFixedWeaponItemsBy(held.SubCategory, grade).Select(item => item.GetId()).Where(id => id != held.Id));
        var once = weapons.Count;
        while (once > 0 && weapons.Count < WheelDraw.FieldCount)
            weapons.AddRange(weapons.Take(once).ToList());
        return new Queue<int>(Random.Pick(weapons, Math.Min(weapons.Count, WheelDraw.FieldCount)));
    }

    private static void CountResult(WeaponRouletteEntity kind)
    {
        var record = DataBase.Current.GetRecord();
        record.AddRecord(RecordType.GradeUpWeapon, 1);
        switch (kind)
        {
            case WeaponRouletteEntity.Pass:
                record.AddRecord(RecordType.GradeUpWeaponFailed, 1);
                break;
            case WeaponRouletteEntity.GradeUp or WeaponRouletteEntity.GradeUpPlus or WeaponRouletteEntity.Enforce or WeaponRouletteEntity.EnforcePlus:
                record.AddRecord(RecordType.GradeUpWeaponSucceed, 1);
                break;
        }
    }
}
