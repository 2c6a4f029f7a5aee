namespace Game.Data.Progress;

/// <summary>
/// Reads and raises the rank of the base camp, and knows what it has unlocked. Guns are trained in groups, called bands: the guns of one kind with the grades
/// C to A share one level, and those of each higher grade another.
/// </summary>
public sealed class OperationRankDataWrapper
{
    internal static readonly WeaponSubCategory[] BandKinds = [WeaponSubCategory.Point, WeaponSubCategory.Area, WeaponSubCategory.Bow, WeaponSubCategory.Etc];
    internal static readonly ItemGrade[] BandGrades = [ItemGrade.A, ItemGrade.S, ItemGrade.SS];
    private static readonly DungeonSubType[] subDungeonKinds = [DungeonSubType.BigPig, DungeonSubType.Helicopter, DungeonSubType.Treasure];

    private readonly OperationRankData _data;
    private readonly InventoryDataWrapper _inventory;
    private readonly ITableStore _tables;
    private readonly List<int> subDungeons = [];
    private readonly List<OperationRankUnlock> contents = [];

    public OperationRankDataWrapper(OperationRankData data, InventoryDataWrapper inventory, ITableStore tables)
    {
        (_data, _inventory, _tables) = (data, inventory, tables);
        RefreshUnlocks();
    }

    public int HeroLevelCap { get; private set; } = 1;

    public int WeaponLevelCap { get; private set; } = 1;

    public int GetLevel() => _data.Level;

    public bool IsUnlocked(OperationRankUnlock content) => contents.Contains(content);

    public bool IsSubDungeonUnlocked(int dungeonId) => subDungeons.Contains(dungeonId);

    /// <summary>Gives the player everything that his rank unlocks, guns included.</summary>
    public void RefreshUnlocks()
    {
        foreach (var row in _tables.GetRows<RowOperationRankUnlock>().TakeWhile(row => row.Level <= _data.Level))
        {
            switch (row.Category)
            {
                case OperationRankUnlock.HeroLevel:
                    HeroLevelCap = Math.Max(HeroLevelCap, row.Value);
                    break;
                case OperationRankUnlock.WeaponLevel:
                    WeaponLevelCap = Math.Max(WeaponLevelCap, row.Value);
                    break;
                case OperationRankUnlock.Weapon when _inventory.GetAmount(row.Value) < 1:
                    AddWeapon(row.Value, 1);
                    break;
                case OperationRankUnlock.SubDungeon when !subDungeons.Contains(row.Value):
                    subDungeons.Add(row.Value);
                    break;
            }
            if (!contents.Contains(row.Category))
                contents.Add(row.Category);
        }
    }

    /// <summary>Raises the rank, up to the last one. Callers check the requirements.</summary>
    public void LevelUp()
    {
        if (!_tables.FindOperationRank(_data.Level).IsValid())
            return;
        _data.Level++;
        RefreshUnlocks();
        foreach (var kind in subDungeonKinds)
            OpenListAtNewest(kind);
    }

    /// <summary>All guns that are trained together, even those that the player does not have.</summary>
    public IEnumerable<RowWeaponNew> GetBandWeapons(WeaponSubCategory kind, ItemGrade grade) =>
        WeaponNewQueries.GetWeaponsByCategory(_tables, WeaponCategory.Fixed).Where(row => row.SubCategory == kind && ToBand(row.Grade) == ToBand(grade));

    /// <summary>The level of a band of guns, which is that of its best gun; 1 when the player has none of them.</summary>
    public int GetMaxWeaponLevel(WeaponSubCategory kind, ItemGrade grade) =>
        GetBand(kind, grade).Select(item => item.GetLevel()).DefaultIfEmpty(1).Max();

    /// <summary>Raises all guns of this kind, in this group of grades, to one level above the best of them.</summary>
    public void TrainWeaponBand(WeaponSubCategory kind, ItemGrade grade) => SetBandLevel(kind, grade, GetMaxWeaponLevel(kind, grade) + 1);

    /// <summary>Gives the player a gun at the level of its band.</summary>
    public void AddWeapon(int id, int amount)
    {
        _inventory.AddItem(id, amount);
        LevelFixedWeapons(_tables.FindWeaponNew(id).SubCategory, _tables.FindItem(id).ItemGrade);
    }

    public int GetWeaponCombat() => BandKinds.Sum(kind => BandGrades.Sum(grade =>
        _tables.FindOperationRankWeapon(GetMaxWeaponLevel(kind, grade), grade).Combat));

    /// <summary>Raises every gun to the level of the best one in its band.</summary>
    internal void LevelWeaponBands()
    {
        foreach (var kind in BandKinds)
        {
            foreach (var grade in BandGrades)
                LevelFixedWeapons(kind, grade);
        }
    }

    private static ItemGrade ToBand(ItemGrade grade) => grade is ItemGrade.C or ItemGrade.B ? ItemGrade.A : grade;

    private void LevelFixedWeapons(WeaponSubCategory kind, ItemGrade grade) => SetBandLevel(kind, grade, GetMaxWeaponLevel(kind, grade));

    private void SetBandLevel(WeaponSubCategory kind, ItemGrade grade, int level)
    {
        foreach (var item in GetBand(kind, grade))
            item.SetLevel(level);
    }

    private IEnumerable<ItemDataWrapper> GetBand(WeaponSubCategory kind, ItemGrade grade)
    {
        var (tables, band) = (_tables, ToBand(grade));
        return _inventory.GetFixedWeaponItems().Where(item =>
            ToBand(tables.FindItem(item.GetId()).ItemGrade) == band
            && tables.FindWeaponNew(item.GetId()).SubCategory == kind);
    }

    private void OpenListAtNewest(DungeonSubType kind)
    {
        var count = _tables.GetRows<RowDungeon>().Count(row => row.DungeonSubType == kind && subDungeons.Contains(row.Id));
        if (count > 0)
            Runtime.Current.Settings.SetInt($"{kind}Index", count - 1);
    }
}
