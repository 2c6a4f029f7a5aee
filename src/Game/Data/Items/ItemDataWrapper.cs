namespace Game.Data.Items;

/// <summary>Reads and changes one entry of an inventory; empty when nothing was found, and then it changes nothing.</summary>
public readonly struct ItemDataWrapper(ItemData? data)
{
    private const int MostStars = 5;

    private readonly ItemData? _data = data;

    private static ITableStore Tables => DataBase.Current.Tables;

    private static InventoryDataWrapper Inventory => DataBase.Current.GetLobby().GetInventory();

    /// <summary>Describes a thing that is in no inventory, such as one in a shop or on a rival. It has no uid.</summary>
    public static ItemDataWrapper Describe(int id, int level = 1, int star = 0)
    {
        var row = Tables.FindItem(id);
        var exp = row.ItemType == ItemType.Equipment
            ? EquipmentLevelUpQueries.GetExpOfLevel(Tables, row.GetLevelUpCategory(), row.ItemGrade, level)
            : Math.Max(level - 1, 0);
        return new(new ItemData { id = id, exp = exp, star = star });
    }

    public bool IsValid() => _data is { id: > 0 };

    public long GetUid() => _data?.uid ?? 0;

    public int GetId() => _data?.id ?? 0;

    public int GetExp() => _data?.exp ?? 0;

    public int GetStar() => _data?.star ?? 0;

    public int GetAmount() => _data?.amount ?? 0;

    /// <summary>The level of a weapon, hero or relic.</summary>
    public int GetLevel() => MathUtil.Add(GetExp(), 1);

    /// <summary>What the next level of a weapon or relic costs; empty at the highest level.</summary>
    public RowLevelUp FindNextLevel()
    {
        var row = GetRow();
        var (type, maxLevel) = row.ItemType == ItemType.Relic
            ? (LevelUpType.Relic, Tables.FindRelicNew(row.Id).MaxLevel)
            : (LevelUpType.Weapon, Tables.FindWeaponNew(row.Id).MaxLevel);
        return GetLevel() < maxLevel ? Tables.FindLevelUp(type, row.ItemGrade, GetLevel()) : default;
    }

    public bool CanLevelUp() => FindNextLevel() is var next && next.IsValid()
        && GetAmount() >= next.Amount && Inventory.GetAmount(next.CostItemId) >= next.Cost;

    /// <summary>What the next star of a companion costs; empty when it has all of them.</summary>
    public RowStarUpgradeCost FindNextStar() => Tables.FindNextStar(StarType.MovingWeapon, GetId(), GetStar());

    /// <summary>Whether the player has all that the next star of a companion takes.</summary>
    public bool CanStarUp() => Inventory.CanPay(FindNextStar());

    /// <summary>Whether a piece of equipment would have the highest grade and level with so much more experience.</summary>
    public bool IsFull(int moreExp = 0)
    {
        var row = GetRow();
        return !Tables.FindNextEquipment(row.Id).IsValid()
            && GetExp() + moreExp >= EquipmentLevelUpQueries.GetTotalExp(Tables, row.GetLevelUpCategory(), row.ItemGrade);
    }

    /// <summary>The level of a piece of equipment, which follows from its experience.</summary>
    public int GetEquipmentLevel()
    {
        if (_data == null)
            return 0;
        var row = GetRow();
        EquipmentLevelUpQueries.GetLevelByExp(Tables, row.GetLevelUpCategory(), row.ItemGrade, _data.exp, out var level, out _, out _);
        return level;
    }

    /// <summary>What a companion or piece of armour adds to the combat power while the hero wears it.</summary>
    public int GetCombat() => GetRow() is var row && row.ItemType == ItemType.MovingWeapon
        ? Tables.FindLevelUp(LevelUpType.Weapon, row.ItemGrade, GetLevel()).Combat
        : row.ItemType == ItemType.Equipment ? Tables.FindLevelUp(LevelUpType.Equip, row.ItemGrade, GetEquipmentLevel()).Combat : 0;

    public int GetEquipmentSortScore() => ((int)GetRow().ItemGrade * 1_000_000) + (GetEquipmentLevel() * 100_000) + GetExp();

    /// <summary>Whether this very thing belongs to the player.</summary>
    public bool IsMine() => GetUid() > 0 && IsOwned();

    public bool IsOwned() => GetAmount() >= 1 || GetExp() >= 1;

    public bool IsNew() => _data?.newItem ?? false;

    /// <summary>
    /// Marks an item as new or removes the mark, and returns whether it is marked now. Once removed, no later item of its kind gets the mark on this device.
    /// </summary>
    public bool SetNew(bool isNew)
    {
        if (_data == null)
            return false;
        _data.newItem = isNew;
        if (!isNew)
            SeenItems.Add(_data.id);
        return isNew;
    }

    public void AddAmount(int amount) => _data?.amount = MathUtil.Add(_data.amount, amount);

    public void SubtractAmount(int amount) => _data?.amount = Math.Max(_data.amount - amount, 0);

    public void AddExp(int exp) => SetExp(MathUtil.Add(GetExp(), exp));

    public void SetExp(int exp) => _data?.exp = exp;

    public void SetLevel(int level) => SetExp(Math.Max(level - 1, 0));

    public void AddStar()
    {
        if (_data is { star: < MostStars })
            _data.star++;
    }

    public void SetId(int id) => _data?.id = id;

    /// <summary>Turns the entry into another item. It keeps its uid, so the hero goes on wearing it.</summary>
    public void ChangeInto(int id, int exp)
    {
        if (_data == null)
            return;
        (_data.id, _data.exp, _data.newItem) = (id, exp, ItemData.IsFirstAcquire(id));
        DataBase.Current.GetCollectionBook().Register(id);
        DataBase.Current.GetLobby().EquipIfBetter(_data.uid);
    }

    public bool IsEquipment() => GetRow().ItemType == ItemType.Equipment;

    public bool IsMovingWeapon() => GetRow().ItemType == ItemType.MovingWeapon;

    public bool IsFixedWeapon() => GetRow().ItemType == ItemType.FixedWeapon;

    public bool IsFixedWeaponOf(WeaponSubCategory subCategory, ItemGrade grade) =>
        GetRow() is { ItemType: ItemType.FixedWeapon } row && row.ItemGrade == grade
        && Tables.FindWeaponNew(GetId()).SubCategory == subCategory;

    public bool IsRuneOrEssence() => GetRow().ItemType is ItemType.Rune or ItemType.Essence;

    public bool IsHero() => Tables.FindHeroNew(GetId()).IsValid();

    public bool IsRelic() => Tables.FindRelicNew(GetId()).IsValid();

    internal RowItem GetRow() => Tables.FindItem(GetId());
}
