namespace Game.Data.Items;

/// <summary>Reads and changes what the hero wears, and the runes set into it. Categories without a slot are ignored.</summary>
public readonly struct EquipmentDataWrapper(EquipmentData data)
{
    private static readonly EquipCategory[] slots =
        [EquipCategory.Helmet, EquipCategory.Armor, EquipCategory.Gloves, EquipCategory.Shoes, EquipCategory.MovingWeapon];

    private readonly EquipmentData _data = data;

    private static ITableStore Tables => DataBase.Current.Tables;

    private static InventoryDataWrapper Inventory => DataBase.Current.GetLobby().GetInventory();

    /// <summary>The uid of the inventory entry in the slot, 0 when it is empty.</summary>
    public long GetEquipped(EquipCategory category) => category switch
    {
        EquipCategory.Helmet => _data.Helmet,
        EquipCategory.Armor => _data.Armor,
        EquipCategory.Gloves => _data.Gloves,
        EquipCategory.Shoes => _data.Shoes,
        EquipCategory.MovingWeapon => _data.MovingWeapon,
        _ => 0,
    };

    /// <summary>The companion that the hero carries; empty when there is none.</summary>
    public ItemDataWrapper GetCompanion() => Inventory.FindItemByUid(_data.MovingWeapon);

    /// <summary>The companion with which the hero is strongest; empty when the player has none.</summary>
    public static ItemDataWrapper FindBestCompanion() =>
        Inventory.GetMovingWeaponItems().Where(companion => companion.IsOwned()).OrderByDescending(companion => companion.GetCombat()).FirstOrDefault();

    /// <summary>The companion with which the hero would be strongest; empty when he carries it already.</summary>
    public ItemDataWrapper FindBetterCompanion() => FindBestCompanion() is var best && best.GetCombat() > GetCompanion().GetCombat() ? best : default;

    /// <summary>
    /// How much combat power the hero would gain if he wore the strongest thing that the player has for each slot. 0 until the player can change his gear.
    /// </summary>
    public int GetSpareCombat()
    {
        if (!DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.Equip))
            return 0;
        var wrapper = this;
        return Inventory.GetEquipmentItems().Concat(Inventory.GetMovingWeaponItems()).Where(item => item.IsOwned())
            .GroupBy(item => Tables.FindEquipment(item.GetId()).Category)
            .Sum(kind => Math.Max(0, kind.Max(item => item.GetCombat()) - Inventory.FindItemByUid(wrapper.GetEquipped(kind.Key)).GetCombat()));
    }

    public void SetEquipped(EquipCategory category, long uid)
    {
        switch (category)
        {
            case EquipCategory.Helmet:
                _data.Helmet = uid;
                break;
            case EquipCategory.Armor:
                _data.Armor = uid;
                break;
            case EquipCategory.Gloves:
                _data.Gloves = uid;
                break;
            case EquipCategory.Shoes:
                _data.Shoes = uid;
                break;
            case EquipCategory.MovingWeapon:
                _data.MovingWeapon = uid;
                break;
        }
    }

    public IEnumerable<long> GetEquippedUids()
    {
        var wrapper = this;
        return slots.Select(slot => wrapper.GetEquipped(slot)).Where(uid => uid > 0);
    }

    public bool IsEquipped(long uid) => uid > 0 && GetEquippedUids().Contains(uid);

    public int GetRune(EquipCategory category) => category switch
    {
        EquipCategory.Helmet => _data.RuneHelmet,
        EquipCategory.Armor => _data.RuneArmor,
        EquipCategory.Gloves => _data.RuneGloves,
        EquipCategory.Shoes => _data.RuneShoes,
        _ => 0,
    };

    public void SetRune(EquipCategory category, int runeId)
    {
        switch (category)
        {
            case EquipCategory.Helmet:
                _data.RuneHelmet = runeId;
                break;
            case EquipCategory.Armor:
                _data.RuneArmor = runeId;
                break;
            case EquipCategory.Gloves:
                _data.RuneGloves = runeId;
                break;
            case EquipCategory.Shoes:
                _data.RuneShoes = runeId;
                break;
        }
    }

    public int CountEquippedRune(int runeId) => GetRunes().Count(rune => rune == runeId);

    public int GetRunePrimaryStat(StatsPrimaryType type) => GetRunes()
        .Select(rune => Tables.FindRune(rune))
        .Where(row => row.IsValid() && row.PrimaryType == type)
        .Sum(row => row.PrimaryValue);

    /// <summary>Empties every slot whose item is gone.</summary>
    public void ClearInvalidSlots()
    {
        foreach (var slot in slots)
            ClearSlotIfInvalid(slot);
    }

    public void ClearSlotIfInvalid(EquipCategory category)
    {
        if (!Inventory.FindItemByUid(GetEquipped(category)).IsValid())
            SetEquipped(category, 0);
    }

    /// <summary>Whether the slot can be filled, or its piece gain a level from spare copies.</summary>
    public bool CanImprove(EquipCategory category)
    {
        var uid = GetEquipped(category);
        if (uid == 0)
            return Inventory.GetEquipmentItems().Any(item => Tables.FindEquipment(item.GetId()).Category == category);
        var item = Inventory.FindItemByUid(uid);
        var row = item.GetRow();
        EquipmentLevelUpQueries.GetLevelByExp(
            Tables, row.GetLevelUpCategory(), row.ItemGrade, item.GetExp(), out _, out var expInLevel, out var expOfLevel);
        var missing = expOfLevel - expInLevel;
        return !item.IsFull() && missing >= 0 && SumSpareCopyExp(row.ItemGrade, row.Id) >= missing;
    }

    /// <summary>The experience that a piece of armour would gain if all its copies that are not worn were used up.</summary>
    public int SumSpareCopyExp(ItemGrade grade, int id)
    {
        var wrapper = this;
        return Inventory.GetEquipmentItems()
            .Where(item => item.GetId() == id && !wrapper.IsEquipped(item.GetUid()) && item.GetRow().ItemGrade <= grade)
            .Select(item => Tables.FindEquipment(item.GetId()))
            .Where(row => row.IsValid())
            .Sum(row => row.Exp);
    }

    private int[] GetRunes() => [_data.RuneHelmet, _data.RuneArmor, _data.RuneGloves, _data.RuneShoes];
}
