using System.Globalization;
using Game.Places.BaseCamp;
using Game.Places.QuickRuns;
using Game.Places.WorldMap;
using Game.Platform.Accounts;
using Game.Play.Mail;
using Game.Sound;
using Game.Stats;
using Sdk.Support;

namespace Game.Play;

/// <summary>Between two runs: the world map, the camp and the menus.</summary>
public sealed class LobbyMode : PlayMode
{
    /// <summary>The scene of the views.</summary>
    public const string ViewScene = "Scenes/LobbyUI";

    private const int FirstDungeon = 1;

    private Scene[] scenes = [];

    public AWorldMap? WorldMap { get; private set; }

    public ABaseCamp? BaseCamp { get; private set; }

    /// <summary>Where quick runs are shown.</summary>
    public AQuickDungeon? QuickDungeon { get; private set; }

    /// <summary>Raised when the player presses the back key.</summary>
    public event Action? WentBack;

    public override void OnAllocate()
    {
        base.OnAllocate();
        WentBack = null;
    }

    public override void AddItem(int itemId, int amount)
    {
        base.AddItem(itemId, amount);
        RefreshStrength(itemId);
    }

    /// <summary>Takes from the player what was seen to be there.</summary>
    public void UseItem(int itemId, int amount)
    {
        if (amount < 1)
            return;
        var record = Data.GetRecord();
        Data.GetLobby().GetInventory().RemoveItem(itemId, amount);
        if (itemId == ItemIds.Cash)
        {
            record.AddRecord(RecordType.SpendCash, amount);
            record.SetRecord(RecordType.PayedCash, Math.Max(0, record.GetRecord(RecordType.PayedCash, 0) - amount));
        }
        RefreshStrength(itemId);
        Data.SaveSoon();
    }

    /// <summary>Trains all guns of a kind and band by one level.</summary>
    public bool TrainWeapon(WeaponSubCategory subCategory, ItemGrade grade)
    {
        var (rank, inventory) = (Data.GetOperationRank(), Data.GetLobby().GetInventory());
        var level = rank.GetMaxWeaponLevel(subCategory, grade);
        if (level >= rank.WeaponLevelCap)
        {
            return Refuse(RowText.GetText("MustLevelUpOperationRank")
                .Replace("{Value}", NumberFormat.FormatLevel(rank.GetLevel() + 1), StringComparison.Ordinal));
        }
        var row = OperationRankWeaponQueries.FindOperationRankWeapon(Data.Tables, level, grade);
        if (inventory.GetAmount(row.CostItemId) < row.Cost)
            return false;
        if (!inventory.GetFixedWeaponItemsBy(subCategory, grade).Any())
            return Refuse(RowText.GetText("NoWeapon"));
        Spend(row.CostItemId, row.Cost, "TrainingWeapon");
        this.GetTracking()?.LogEvent(new EventParam(IsUnique: false, "BaseCampTraining", 0, grade.ToString(), Write(level), Write(row.CostItemId), Write(row.Cost)));
        rank.TrainWeaponBand(subCategory, grade);
        Data.GetRecord().AddRecord(RecordType.LevelUpWeapon, 1);
        return true;
    }

    /// <summary>A star for a hero.</summary>
    public bool UpgradeHero(int heroId)
    {
        var (inventory, hero) = (Data.GetLobby().GetInventory(), Data.GetLobby().GetHeroDatas().GetHero(heroId));
        if (inventory.GetAmount(heroId) == 0)
            return Refuse(RowText.GetText("NotEnoughCost"));
        var cost = StarUpgradeCostQueries.FindStarUpgradeCost(Data.Tables, StarType.Hero, hero.GetStar());
        if (!cost.IsValid())
            return Refuse(RowText.GetText("MaxLevel"));
        if (inventory.GetAmount(cost.CostItemId1) < cost.Cost1 || inventory.GetAmount(cost.CostItemId2) < cost.Cost2)
            return Refuse(RowText.GetText("NotEnoughCost"));
        Spend(cost.CostItemId1, cost.Cost1, "UpgradeHero");
        Spend(cost.CostItemId2, cost.Cost2, "UpgradeHero");
        hero.SetStar(hero.GetStar() + 1);
        return true;
    }

    /// <summary>A piece of armour grows by others, which are used up, and may turn into one of the next grade.</summary>
    public bool LevelUpEquipment(long uid, IReadOnlyCollection<long> materialUids)
    {
        var inventory = Data.GetLobby().GetInventory();
        var target = inventory.FindItemByUid(uid);
        if (!target.IsValid())
            return Refuse(RowText.GetText("Equipment_Invalid"));
        var levelBefore = target.GetEquipmentLevel();
        var exp = 0;
        foreach (var materialUid in materialUids)
        {
            var material = inventory.FindItemByUid(materialUid);
            if (materialUid == uid || !material.IsValid())
                continue;
            exp += material.GetExp() + EquipmentQueries.FindEquipment(Data.Tables, material.GetId()).Exp;
            inventory.RemoveItemByUid(materialUid);
        }
        target.AddExp(exp);
        if (target.GetEquipmentLevel() != levelBefore)
            Data.GetRecord().AddRecord(RecordType.LevelUpEquip, 1);
        while (TurnIntoNext(target)) { }   // many copies at once can be enough for several grades
        this.GetCombatRate()?.RecalculateCombatRate();
        TrackingEvents.LogNumberedStep(this.GetTracking(), "equipment:up");
        return true;
    }

    private static bool TurnIntoNext(ItemDataWrapper piece)
    {
        var row = piece.GetRow();
        var total = EquipmentLevelUpQueries.GetTotalExp(Data.Tables, row.GetLevelUpCategory(), row.ItemGrade);
        var rung = EquipmentLevelUpQueries.FindEquipmentLevelUp(Data.Tables, row.GetLevelUpCategory(), row.ItemGrade, piece.GetEquipmentLevel());
        var next = EquipmentQueries.FindNextEquipment(Data.Tables, row.Id);
        if (piece.GetExp() < total || rung.Exp < 1 || !next.IsValid())
            return false;
        piece.ChangeInto(next.Id, piece.GetExp() - total);
        return true;
    }

    public bool CanLevelUpRelic(int relicId)
    {
        var inventory = Data.GetLobby().GetInventory();
        var relic = inventory.FindItem(relicId);
        var next = LevelUpQueries.FindLevelUp(Data.Tables, LevelUpType.Relic, relic.GetRow().ItemGrade, relic.GetLevel());
        return next.IsValid() && relic.GetLevel() < RelicNewQueries.FindRelicNew(Data.Tables, relicId).MaxLevel
            && relic.GetAmount() >= next.Amount && inventory.GetAmount(next.CostItemId) >= next.Cost;
    }

    public bool LevelUpRelic(int relicId)
    {
        if (!CanLevelUpRelic(relicId))
            return Refuse(RowText.GetText("NotEnoughCost"));
        var inventory = Data.GetLobby().GetInventory();
        var relic = inventory.FindItem(relicId);
        var next = LevelUpQueries.FindLevelUp(Data.Tables, LevelUpType.Relic, relic.GetRow().ItemGrade, relic.GetLevel());
        Spend(next.CostItemId, next.Cost, "LevelUpRelic");
        this.GetTracking()?.LogEvent(new EventParam(IsUnique: false, "RelicLevelup", 0, Write(relicId), Write(relic.GetLevel()), Write(next.Cost)));
        inventory.LevelUpItem(relicId, next.Amount);
        Data.GetRecord().AddRecord(RecordType.LevelUpRelic, 1);
        this.GetCombatRate()?.RecalculateCombatRate();
        return true;
    }

    /// <summary>
    /// Summons so many times at once, for what the level of the summon asks, for gems or for free. Answers whether it was so
    /// lucky that another one is free.
    /// </summary>
    public bool Summon(int id, int multiply, bool isCash, bool isFree) => new Summoning(this).Summon(id, multiply, isCash, isFree);

    /// <summary>Buys something of the shop for gems.</summary>
    public bool BuyCashStoreItem(int id)
    {
        var row = StoreCashItemQueries.FindStoreCashItem(Data.Tables, id);
        var price = row.GetDiscountedCost();
        if (!row.IsValid() || Data.GetLobby().GetInventory().GetAmount(ItemIds.Cash) < price)
            return Refuse(RowText.GetText("NotEnoughCost"));
        Spend(ItemIds.Cash, price, "StoreCash");
        AddItem(row.ItemId, row.Amount);
        TrackingEvents.LogRewardCurrency(this.GetTracking(), row.ItemId, row.Amount, "StoreCash");
        return true;
    }

    /// <summary>Buys one of today's bargains, each of which is there once.</summary>
    public bool BuyRandomStoreItem(int index, bool noCost)
    {
        var offer = Data.GetStore().GetStoreRandom().GetItem(index);
        var row = StoreRandomItemQueries.FindStoreRandomItem(Data.Tables, offer.GetId());
        if (offer.IsSoldOut())
            return Refuse(RowText.GetText("SoldOut"));
        var price = row.GetDiscountedCost();
        if (!row.IsValid() || (!noCost && Data.GetLobby().GetInventory().GetAmount(row.CostItemId) < price))
            return Refuse(RowText.GetText("NotEnoughCost"));
        if (!noCost)
        {
            Spend(row.CostItemId, price, "StoreRandom");
            TrackingEvents.LogRewardCurrency(this.GetTracking(), row.ItemId, row.Amount, "StoreRandom");
        }
        AddItem(row.ItemId, row.Amount);
        offer.SetSoldOut();
        return true;
    }

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        TrackingEvents.LogNumberedStep(this.GetTracking(), "lobby");
        this.GetTracking()?.LogEvent(new EventParam(IsUnique: true, "FirstLobby"));
        Data.RefreshOnLogin();
        this.GetCombatRate()?.RecalculateCombatRate();
        SettleCurrentDungeon();

        scenes = [.. (await Task.WhenAll(SceneKeys().Select(key => GetFramework().LoadScene(key)))).OfType<Scene>()];
        WorldMap = Runtime.Current.Scenes.Find<AWorldMap>();
        BaseCamp = Runtime.Current.Scenes.Find<ABaseCamp>(includeInactive: true);
        QuickDungeon = Runtime.Current.Scenes.Find<AQuickDungeon>();
        await LoadHero();
        if (Player is { } hero)
            await hero.SetUpLobby(Data.GetRecord().GetRecord(RecordType.SelectedHeroId, 0), Configs.Current.lobbyWeapon);
        this.GetSoundManager()?.PlayLobbyBgm();
        Data.SaveProgress();
        this.GetInApp()?.Initialize().Forget();
        ListenToPurchases();
        Pages.OpenWorldMap(this);
        CheckCloudSave();
        this.GetGameFramework()!.WatchSession().Forget();
        MailboxService.SyncGlobalOnceAsync().Forget();
        UICouponLink.UserIdProvider = () => AuthService.UserId;
        UICouponLink.LocaleProvider = RowText.GetCultureName;
        UICouponLink.IsServiceProvider = () => true;
    }

    protected override void OnUpdate(float deltaTime)
    {
        Data.SaveChanges();
        if (Runtime.Current.Input.WentBack)
            WentBack?.Invoke();
    }

    protected override async Task OnLeave()
    {
        this.GetUIManager()?.ShowLoading("");
        StopListeningToPurchases();
        ReleaseHero();
        this.GetSoundManager()?.ClearAfx();
        await base.OnLeave();
        (WorldMap, BaseCamp, QuickDungeon) = (null, null, null);
        await Task.WhenAll(scenes.Select(scene => GetFramework().UnloadScene(scene)));
        scenes = [];
    }

    private static DataBase Data => DataBase.Current;

    private static string[] SceneKeys() =>
    [
        ViewScene,
        BaseCampScene.Key,
        Data.GetRecord().GetRecord(RecordType.CurrentWorld, 1) == 2 ? "Scenes/WorldMap2" : "Scenes/WorldMap1",
    ];

    private static string Write(int value) => value.ToString(CultureInfo.InvariantCulture);

    // Some things make the player stronger just by being there.
    private void RefreshStrength(int itemId)
    {
        if (ItemQueries.FindItem(Data.Tables, itemId).ItemType is ItemType.Hero or ItemType.FixedWeapon or ItemType.Relic)
            this.GetCombatRate()?.RecalculateCombatRate();
    }

    private void Spend(int itemId, int amount, string purpose)
    {
        UseItem(itemId, amount);
        TrackingEvents.LogInAppCurrency(this.GetTracking(), itemId, amount, purpose);
    }

    private bool Refuse(string why)
    {
        this.GetUIManager()?.ShowToast(why);
        return false;
    }

    // Side runs and the tower have no place on the map where the hero could stand.
    private void SettleCurrentDungeon()
    {
        var (record, settings) = (Data.GetRecord(), Runtime.Current.Settings);
        var dungeon = Find(record.GetRecord(RecordType.CurrentDungeon, 0));
        if (!dungeon.IsValid())
            dungeon = Find(FirstDungeon);
        if (dungeon.IsSubDungeon())
            settings.SetInt("OpenSpecialMission", CanPlayAgain(dungeon) ? (int)dungeon.DungeonSubType : 0);
        var restored = Find(settings.GetInt("RestoreDungeonId"));
        settings.SetInt("RestoreDungeonId", 0);
        settings.Save();
        if (restored.IsValid())
            dungeon = restored;
        record.SetRecord(RecordType.CurrentDungeon, dungeon.IsMainDungeon() ? dungeon.Id : FirstDungeon);

        static RowDungeon Find(int id) => DungeonQueries.FindDungeon(Data.Tables, id);
    }

    private bool CanPlayAgain(RowDungeon dungeon) =>
        Data.GetLobby().GetInventory().GetAmount(dungeon.CostItemId) >= dungeon.Cost
        || (this.GetAdService()?.HasSubDungeonAd(dungeon.DungeonSubType) ?? false);
}
