using Game.Cameras;
using Game.Fights.Characters.Heroes;
using Game.Play.Purchases;
using Game.Services.Ads;
using Game.Stats;

namespace Game.Play;

/// <summary>Base of the modes in which the player has a hero: lobby and dungeon.</summary>
public abstract class PlayMode : ModeActivity, IHeroMode
{
    public APlayer? Player { get; protected set; }

    /// <summary>Paints heroes for the pages that show them, where there are such pages.</summary>
    public ARenderTexture? RenderTexture { get; protected set; }

    /// <summary>Raised with what a purchase has brought; a pass or a fund may bring nothing yet.</summary>
    public event Action<IReadOnlyList<Drop>>? Purchased;

    /// <summary>Raised when the player has to choose between this device's save and the one in the cloud.</summary>
    public event Action? SavesDiffer;

    /// <summary>Raised when a hero was given: who, and how many silver medals came in his place because the player knows him.</summary>
    public event Action<int, int>? HeroCame;

    /// <summary>Raised when the player wants to leave what is open.</summary>
    public event Action? WentBack;

    /// <summary>Whether cash that comes in is also paid into the bank of the shop.</summary>
    public bool BankAccrual { get; internal set; } = true;

    public bool IsLoadingHero { get; private set; }

    /// <summary>Something has changed that may have made the player stronger.</summary>
    protected bool IsStrengthOutdated { get; set; }

    protected IPlayPages Pages => this.GetService<IPlayPages>()!;

    // Who listens belongs to the scenes of one entry; the pool lends the mode out again.
    public override void OnAllocate()
    {
        base.OnAllocate();
        (Purchased, SavesDiffer, HeroCame, WentBack) = (null, null, null, null);
    }

    protected override void OnUpdate(float deltaTime)
    {
        this.GetDataBase()?.FollowClock();
        if (Runtime.Current.Interface.WentBack)
            WentBack?.Invoke();
        if (IsStrengthOutdated && this.GetCombatRate() is { CanRecalculate: true } rate && !this.GetUIManager().IsShowingNews())
        {
            IsStrengthOutdated = false;
            Player?.RefreshStats();
            rate.RecalculateCombatRate();
        }
    }

    public bool IsHeroLoadIdle() => !IsLoadingHero;

    /// <summary>Fetches the selected hero, unless it is there already.</summary>
    public async Task LoadHero()
    {
        var tables = this.GetTableStore();
        var selected = DataBase.Current.SelectedHero;
        if (IsLoadingHero || (Player.Exists() && Player.GetHeroId() == selected))
            return;
        IsLoadingHero = true;
        try
        {
            var row = tables.FindHeroNew(selected);
            if (!row.IsValid())
                row = tables.GetFirstHero();
            await Wait.ForTime();
            Player = await this.GetSceneObjectFactory().Allocate<APlayer>(row.Path);
            this.GetGameCamera()?.SetTarget(Player);
        }
        finally
        {
            IsLoadingHero = false;   // whoever wants to change the hero waits for it
        }
    }

    /// <summary>Another hero takes the place of the one in the scene.</summary>
    public async Task ChangePlayer(int heroId)
    {
        await Wait.Until(IsHeroLoadIdle);
        DataBase.Current.GetRecord().SetRecord(RecordType.SelectedHeroId, heroId);
        var place = Player?.Transform.Position;
        ReleaseHero();
        await LoadHero();
        if (Player is not { } player)
            return;
        if (place is { } known)
            player.Transform.Position = known;
        await player.SetUpLobby(heroId, Configs.Current.lobbyWeapon);
    }

    /// <summary>Writes a new run into the save, to be played by the dungeon mode.</summary>
    public void StartDungeonRun(int dungeonId, int stageId)
    {
        DataBase.Current.StartDungeonRun(dungeonId, stageId);
        DataBase.Current.SaveSoon();   // with what it has cost
        this.GetService<UserState>()?.EnterDungeon();
    }

    /// <summary>Gives the player something, as its kind is kept.</summary>
    public virtual void AddItem(int itemId, int amount)
    {
        var data = DataBase.Current;
        var inventory = data.GetLobby().GetInventory();
        switch (data.Tables.FindItem(itemId).ItemType)
        {
            case ItemType.Hero:
                var medals = AddHero(itemId, amount);   // also when nobody listens, as in a run
                HeroCame?.Invoke(itemId, medals);
                break;
            case ItemType.FixedWeapon:
                data.GetOperationRank().AddWeapon(itemId, amount);
                break;
            case ItemType.Equipment:
                for (var i = 0; i < amount; i++)
                    inventory.AddNewItem(itemId, 0);
                break;
            case ItemType.ActionPoint:
                data.GetLobby().GetActionPointData().AddActionPoint(amount);
                break;
            case ItemType.Exp:
                inventory.FindItem(data.SelectedHero).AddExp(amount);
                break;
            default:
                inventory.AddItem(itemId, amount);
                break;
        }
        if (itemId == ItemIds.Cash && BankAccrual)
            data.GetStore().GetStoreBank().AddAmount(amount);
        data.SaveSoon();
    }

    /// <summary>Gives the player something that he has not bought with money, and reports what it is for.</summary>
    public void Give(int itemId, int amount, string purpose)
    {
        AddItem(itemId, amount);
        TrackingEvents.LogRewardCurrency(this.GetTracking(), itemId, amount, purpose);
    }

    /// <summary>Gives the player all of them, and answers them.</summary>
    public List<Drop> Give(List<Drop> drops, string purpose)
    {
        foreach (var drop in drops)
            Give(drop.Id, drop.Amount, purpose);
        return drops;
    }

    /// <summary>Gives the player a group of things, as it is drawn now.</summary>
    public List<Drop> GiveDrops(int dropId, string purpose) => Give(ItemDropQueries.RollDrops(DataBase.Current.Tables, dropId).ToList(), purpose);

    /// <summary>The player has each hero once; whoever comes again is worth medals. Answers how many silver ones.</summary>
    internal static int AddHero(int heroId, int amount)
    {
        var (data, row) = (DataBase.Current, DataBase.Current.Tables.FindHeroNew(heroId));
        var inventory = data.GetLobby().GetInventory();
        if (amount > 0 && !inventory.FindItem(heroId).IsOwned())
        {
            inventory.AddItem(heroId, 1);
            amount--;
        }
        AddMedals(ItemIds.GoldMedal, row.MedalGoldSell);
        var silver = AddMedals(ItemIds.SilverMedal, row.MedalSilverSell);
        data.GetRecord().SetRecord(RecordType.HeroCount, inventory.GetHeroItems().Count());
        return silver;

        int AddMedals(int medal, int each)
        {
            var count = Math.Max(0, MathUtil.Multiply(amount, each));
            if (count > 0)
                inventory.AddItem(medal, count);
            return count;
        }
    }

    /// <summary>Gives a free thing of the shop, after an advertisement if it asks for one.</summary>
    public void FreeItem(int id, int step, Action? onComplete)
    {
        var row = DataBase.Current.Tables.FindFreeItem(id, step);
        if (row.IsAd)
            this.GetAdService()?.ShowRewarded(AdPlacement.FreeItem, isWatched => { if (isWatched) GiveNext(); });
        else
            GiveNext();

        void GiveNext()
        {
            var item = DataBase.Current.GetStore().GetStoreFreeItem().GetFreeItem(id);
            if (!row.IsValid() || item.GetStep() + 1 != step)
                return;
            Give(row.ItemId, row.Amount, "FreeItem");
            item.Reward();
            onComplete?.Invoke();
        }
    }

    /// <summary>A product has been paid: the player gets it, and it is saved at once.</summary>
    public void OnPurchaseConfirmed(string pid)
    {
        BankAccrual = false;   // what is bought is not paid into the bank
        List<Drop> given;
        try
        {
            given = new PurchaseGrants(this, pid).Give();
            if (DataBase.Current.GetStore().GetStoreIAP().FindItem(pid) is var purchase && purchase.IsValid())
                purchase.AddBuyCount();
        }
        finally
        {
            DataBase.Current.SaveNow();
            DataBase.Current.UploadSave();
            BankAccrual = true;
        }
        try
        {
            ShowPurchase(pid, given);
        }
        catch (Exception exception)
        {
            Log.Error($"The purchase {pid} was given, and not shown", exception);
        }
    }

    protected void ListenToPurchases() => this.GetInApp()?.AddPurchaseConfirmedListener(OnPurchaseConfirmed);

    protected void StopListeningToPurchases() => this.GetInApp()?.RemovePurchaseConfirmedListener(OnPurchaseConfirmed);

    /// <summary>Lets all views that show products look again.</summary>
    public void RefreshPurchases()
    {
        foreach (var view in this.GetUIManager().FindViews<IShowsPurchases>())
            view.RefreshPurchases();
    }

    private void ShowPurchase(string pid, List<Drop> given)
    {
        foreach (var drop in given)
            TrackingEvents.LogPurchasedCurrency(this.GetTracking(), drop.Id, drop.Amount, pid);
        RefreshPurchases();
        IsStrengthOutdated = true;
        Purchased?.Invoke(given);
    }

    /// <summary>Compares this device's save with the one in the cloud.</summary>
    protected internal void CheckCloudSave() => DataBase.Current.CheckCloudData(OnCloudConflict).Forget();

    private void OnCloudConflict() => SavesDiffer?.Invoke();

    protected void ReleaseHero()
    {
        Player.Restore();
        Player = null;
    }
}
