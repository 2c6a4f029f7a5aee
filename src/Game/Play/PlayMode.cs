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

    /// <summary>Draws heroes into a picture that pages can show; null in modes without such pages.</summary>
    public ARenderTexture? RenderTexture { get; protected set; }

    /// <summary>Raised with the items of a purchase. The list may be empty, as for a pass or fund that pays later.</summary>
    public event Action<IReadOnlyList<Drop>>? Purchased;

    /// <summary>Raised when the player has to choose between the save on this device and the one in the cloud.</summary>
    public event Action? SavesDiffer;

    /// <summary>Raised when a hero was given, with his id and the number of silver medals that replace a hero whom the player already has.</summary>
    public event Action<int, int>? HeroCame;

    /// <summary>Raised when the player wants to go back or to pause, by Escape or the game pad, and no control has reacted.</summary>
    public event Action? WentBack;

    /// <summary>Whether a part of the gems that the player gets is also paid into the bank of the shop.</summary>
    public bool BankAccrual { get; internal set; } = true;

    public bool IsLoadingHero { get; private set; }

    /// <summary>Whether the player's combat power may have changed and has to be calculated again.</summary>
    protected bool IsStrengthOutdated { get; set; }

    protected IPlayPages Pages => this.GetService<IPlayPages>()!;

    protected override void OnUpdate(float deltaTime)
    {
        this.GetDataBase()?.FollowClock();
        if (Runtime.Current.Interface is { WentBack: true } or { WentToMenu: true })
            WentBack?.Invoke();
        if (IsStrengthOutdated && this.GetCombatRate() is { CanRecalculate: true } rate && !this.GetUIManager().IsShowingNews())
        {
            IsStrengthOutdated = false;
            Player?.RefreshStats();
            rate.RecalculateCombatRate();
        }
    }

    public bool IsHeroLoadIdle() => !IsLoadingHero;

    /// <summary>Loads the selected hero, unless he is there already.</summary>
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
            IsLoadingHero = false;   // other changes of the hero wait until this is false
        }
    }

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

    /// <summary>Writes a new run into the save, which the dungeon mode then plays.</summary>
    public void StartDungeonRun(int dungeonId, int stageId)
    {
        DataBase.Current.StartDungeonRun(dungeonId, stageId);
        DataBase.Current.SaveSoon();   // saves the run together with its price, which has just been taken
        this.GetService<UserState>()?.EnterDungeon();
    }

    /// <summary>Gives the player an item and stores it as its kind requires.</summary>
    public virtual void AddItem(int itemId, int amount)
    {
        var data = DataBase.Current;
        var inventory = data.GetLobby().GetInventory();
        switch (data.Tables.FindItem(itemId).ItemType)
        {
            case ItemType.Hero:
                var medals = AddHero(itemId, amount);   // not inside the call below, which C# skips with its arguments when the event has no listeners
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

    /// <summary>Gives the player something that was not bought with money, and reports what it is for.</summary>
    public void Give(int itemId, int amount, string purpose)
    {
        AddItem(itemId, amount);
        TrackingEvents.LogRewardCurrency(this.GetTracking(), itemId, amount, purpose);
    }

    public List<Drop> Give(List<Drop> drops, string purpose)
    {
        foreach (var drop in drops)
            Give(drop.Id, drop.Amount, purpose);
        return drops;
    }

    public List<Drop> GiveDrops(int dropId, string purpose) => Give(ItemDropQueries.RollDrops(DataBase.Current.Tables, dropId).ToList(), purpose);

    /// <summary>Adds a hero. Every further copy of the same hero becomes medals. Returns the number of silver medals.</summary>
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

    /// <summary>Gives a free offer of the shop, after an advertisement if the offer requires one.</summary>
    public void FreeItem(int id, int step, Action onComplete)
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
            onComplete();
        }
    }

    /// <summary>Gives the player a product that has been paid, and saves the game at once.</summary>
    public void OnPurchaseConfirmed(string pid)
    {
        BankAccrual = false;   // bought gems are not paid into the bank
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

    /// <summary>Updates all views that show products.</summary>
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

    protected internal void CheckCloudSave() => DataBase.Current.CheckCloudData(OnCloudConflict).Forget();

    private void OnCloudConflict() => SavesDiffer?.Invoke();

    protected void ReleaseHero()
    {
        Player.Restore();
        Player = null;
    }
}
