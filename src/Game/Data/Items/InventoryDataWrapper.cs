namespace Game.Data.Items;

/// <summary>Reads and changes the items held. Don't add or remove items while you go through one of its sequences.</summary>
public readonly struct InventoryDataWrapper(InventoryData? data)
{
    private readonly InventoryData? _data = data;

    private static ITableStore Tables => DataBase.Current.Tables;

    private IEnumerable<ItemDataWrapper> Items => (_data?.items ?? []).Select(item => new ItemDataWrapper(item));

    public ItemDataWrapper FindItem(int id)
    {
        foreach (var item in _data?.items ?? [])
        {
            if (item.id == id)
                return new ItemDataWrapper(item);
        }
        return default;
    }

    /// <summary>
    /// What a picture of an item stands for: the player's own one, with its level, or else one that he could get. Armour is always a new piece, because each
    /// piece has a level of its own.
    /// </summary>
    public ItemDataWrapper FindPictured(int id) =>
        FindItem(id) is var own && own.IsValid() && !own.IsEquipment() ? own : ItemDataWrapper.Describe(id);

    public ItemDataWrapper FindItemByUid(long uid)
    {
        foreach (var item in _data?.items ?? [])
        {
            if (item.uid == uid)
                return new ItemDataWrapper(item);
        }
        return default;
    }

    public int GetAmount(int id) => FindItem(id).GetAmount();

    public bool CanPay(in RowStarUpgradeCost cost) =>
        cost.IsValid() && GetAmount(cost.CostItemId1) >= cost.Cost1 && GetAmount(cost.CostItemId2) >= cost.Cost2;

    public int GetLevel(int id) => FindItem(id).GetLevel();

    /// <summary>Adds to the stack of the item, or begins one.</summary>
    public void AddItem(int id, int amount)
    {
        if (!FindItem(id).IsValid())
            _data!.items.Add(ItemData.Default(id, 0, 0));
        FindItem(id).AddAmount(amount);
        DataBase.Current.ReportItem(id);
    }

    /// <summary>Takes from the stack, down to 0. An empty stack stays.</summary>
    public void RemoveItem(int id, int amount)
    {
        FindItem(id).SubtractAmount(amount);
        DataBase.Current.ReportItem(id);
    }

    /// <summary>Uses up copies of the item to raise its level.</summary>
    public void LevelUpItem(int id, int cost)
    {
        var item = FindItem(id);
        item.AddExp(1);
        item.SubtractAmount(cost);
        DataBase.Current.ReportItem(id);
    }

    /// <summary>Adds a piece that is not stacked, such as armour.</summary>
    public void AddNewItem(int id, int exp)
    {
        var item = ItemData.Default(id, 1, exp);
        _data!.items.Add(item);
        DataBase.Current.GetCollectionBook().Register(id);
        DataBase.Current.GetLobby().EquipIfBetter(item.uid);
    }

    public void RemoveItemByUid(long uid) => _data?.items.RemoveAll(item => item.uid == uid);

    /// <summary>The weapon of a kind that does most damage in a second. For a player who has none it is the first of the table.</summary>
    public ItemDataWrapper FindBestWeapon(WeaponCategory category, WeaponSubCategory kind = WeaponSubCategory.None)
    {
        var best = Items.Where(item => Tables.FindWeaponNew(item.GetId()) is var row && row.IsValid() && IsWanted(row))
            .OrderByDescending(item => Tables.FindWeaponNew(item.GetId()).GetDps(item.GetLevel(), 0)).FirstOrDefault();
        return best.IsValid() ? best : ItemDataWrapper.Describe(WeaponNewQueries.GetWeaponsByCategory(Tables, category).FirstOrDefault(IsWanted).Id);

        bool IsWanted(RowWeaponNew row) => row.Category == category && (kind == WeaponSubCategory.None || row.SubCategory == kind);
    }

    public bool HasHero(int heroId) => GetHeroItems().Any(item => item.GetId() == heroId && item.GetAmount() > 0);

    public IEnumerable<ItemDataWrapper> GetItemsInIdOrder() => Items.OrderBy(item => item.GetId());

    /// <summary>The armour held: new pieces first, then the highest grade.</summary>
    public IEnumerable<ItemDataWrapper> GetEquipmentItems() => Items
        .Where(item => item.IsEquipment())
        .OrderByDescending(item => item.IsNew())
        .ThenByDescending(item => item.GetRow().ItemGrade)
        .ThenBy(item => item.GetId());

    public IEnumerable<ItemDataWrapper> GetMovingWeaponItems() => Items.Where(item => item.IsMovingWeapon());

    public bool CanLevelUpAnyCompanion() => GetMovingWeaponItems().Any(companion => companion.CanLevelUp());

    /// <summary>The guns that the player has for his heroes, new ones first. Companions are not among them.</summary>
    public IEnumerable<ItemDataWrapper> GetFixedWeaponItems() => InWeaponOrder(Items.Where(item => item.IsFixedWeapon()));

    public IEnumerable<ItemDataWrapper> GetFixedWeaponItemsBy(WeaponSubCategory subCategory, ItemGrade grade) =>
        InWeaponOrder(Items.Where(item => item.IsFixedWeaponOf(subCategory, grade)));

    /// <summary>All heroes that the player ever had, even when no copy is left.</summary>
    public IEnumerable<ItemDataWrapper> GetHeroItems() => Items.Where(item => item.IsHero());

    public IEnumerable<ItemDataWrapper> GetRelicItems() => Items.Where(item => item.IsRelic());

    public IEnumerable<ItemDataWrapper> GetRuneItems() => Items.Where(item => item.IsRuneOrEssence());

    /// <summary>What the stars of all heroes and companions add to the damage of every hero.</summary>
    public float GetTotalDamageUp()
    {
        var sum = 0f;
        foreach (var hero in GetHeroItems())
            sum += Tables.FindHeroNew(hero.GetId()).GetTotalDamageUp(StarOf(hero));
        foreach (var weapon in GetMovingWeaponItems())
            sum += Tables.FindWeaponNew(weapon.GetId()).GetTotalDamageUp(weapon.GetStar());
        return sum;
    }

    public float GetTotalHealthUp()
    {
        var sum = 0f;
        foreach (var hero in GetHeroItems())
            sum += Tables.FindHeroNew(hero.GetId()).GetTotalHealthUp(StarOf(hero));
        return sum;
    }

    private static int StarOf(ItemDataWrapper hero) => DataBase.Current.GetLobby().GetHeroDatas().GetHero(hero.GetId()).GetStar();

    private static IEnumerable<ItemDataWrapper> InWeaponOrder(IEnumerable<ItemDataWrapper> items) =>
        items.OrderByDescending(item => item.IsNew()).ThenBy(item => item.GetId());
}
