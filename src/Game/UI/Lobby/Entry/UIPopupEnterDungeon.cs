using Engine.UI;
using Game.Play;
using Game.Services.Ads;
using Game.UI.Common;
using Game.UI.Lobby.World;
using Game.UI.Results;
using Game.UI.Store;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Entry;

/// <summary>
/// One popup for entering any dungeon: those of the campaign are free, side runs cost tickets or an advertisement. The player can also choose the hero here.
/// Not used at present: the map opens a <see cref="UIPopupEnter"/> instead.
/// </summary>
[InLobby]
public sealed class UIPopupEnterDungeon : UIPopup
{
    public required Button enter;
    public required Button enter2;
    public required UICostButton subDungeonEnter;
    public required UICostButton subDungeonEnter2;
    public required UICostButton quick;
    public required UICostButton quickSub;
    public required Image illust;
    public required UIHeroPicture hero;
    public required Entity onlyEnter;
    public required Entity hasQuickEnter;
    public required Entity onlyEnterSub;
    public required Entity hasQuickEnterSub;
    public required UIActionPoint uiActionPoint;
    public required UICurrency uiCurrencyKey;
    public required Entity mainDungeon;
    public required Entity subDungeon;
    public required Entity helicopter;
    public required Entity bigPig;
    public required Entity treasure;
    public required Text dungeonNum;
    public required Text dungeonText;
    public required Text descText;
    public required Text remainText;
    public List<Entity> list2X = [];
    public List<Entity> weaponA = [];
    public List<Entity> weaponS = [];
    public required UIStar uiStar;
    public required UIBannerNoAd bannerNoAd;
    public required UIDungeonCombatRate combatRate;
    public required Button combatRateDungeonButton;

    private RowDungeon row;
    private int heroId;
    private int heroAtOpening;
    private RunningTime refillTime;

    private static DataBase Data => DataBase.Current;

    private SideRunFare Fare => new(this, row);

    protected override void Init()
    {
        base.Init();
        enter.Clicked += AskAndEnter;
        enter2.Clicked += AskAndEnter;
        subDungeonEnter.OnClick += PayAndEnter;
        subDungeonEnter2.OnClick += PayAndEnter;
        quick.OnClick += RunQuickly;
        quickSub.OnClick += Sweep;
        combatRateDungeonButton.Clicked += () => this.GetUIManager().FindPopup<UIPopupCombatRateDungeon>()?.OpenFor(row.Id);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        heroAtOpening = Data.SelectedHero;
        if (row.IsSubDungeon() && Fare.IsAd)
            ATavrin.LogRewardedAd(AdPlacement.EnterSubDungeon);
    }

    protected override void OnClose()
    {
        if (IsOpen() && Data.SelectedHero != heroAtOpening)
            this.GetMode<LobbyMode>()?.ChangePlayer(Data.SelectedHero).Forget();
        base.OnClose();
    }

    protected override void Tick(float deltaTime)
    {
        var refill = Data.GetSchedule().GetSchedule(ScheduleDataId.SubDungeonKey);
        if (row.IsSubDungeon() && refill.IsValid())
            refillTime.Show(remainText, refill.GetRemainSeconds());
    }

    public void SetUp(int dungeonId)
    {
        row = Data.Tables.FindDungeon(dungeonId);
        heroId = Data.SelectedHero;
        combatRate.SetUp(dungeonId);
        this.TeachOnce(Lesson.Entry);
        dungeonNum.Content = RowText.GetWorldMapName(dungeonId);
        dungeonText.Content = RowText.GetDungeonName(dungeonId);
        descText.SetLocalizedText($"DungeonDesc_{dungeonId}");
        refillTime.Clear(remainText);
        ShowKind();
        ShowHero();
        ShowCost();
        ShowBonuses();
        uiStar.SetUp(dungeonId);
        uiStar.Entity.SetActive(row.IsMainDungeon());
    }

    /// <summary>Chooses another hero. With a hero whom the player does not own, the dungeon cannot be entered.</summary>
    public void SelectHero(int id)
    {
        heroId = id;
        ShowHero();
        var isOwned = IsHeroOwned;
        enter.Entity.SetActive(isOwned);
        enter2.Entity.SetActive(isOwned);
        quick.Entity.SetActive(isOwned);
        combatRate.SetUp(row.Id);
    }

    private bool IsHeroOwned => Data.GetLobby().GetInventory().HasHero(heroId);

    private void ShowKind()
    {
        var isSide = row.IsSubDungeon();
        mainDungeon.SetActive(!isSide);
        subDungeon.SetActive(isSide);
        helicopter.SetActive(row.DungeonSubType == DungeonSubType.Helicopter);
        bigPig.SetActive(row.DungeonSubType == DungeonSubType.BigPig);
        treasure.SetActive(row.DungeonSubType == DungeonSubType.Treasure);
        var canSweep = Data.GetStore().GetStoreVIP().HasQuickSubDungeon();
        var canRunQuickly = row.IsMainDungeon() && QuickRun.IsKnown && Data.GetStore().GetStoreVIP().HasQuickDungeon() && this.GetMode<LobbyMode>()?.QuickDungeon != null;
        onlyEnter.SetActive(!isSide && !canRunQuickly);
        hasQuickEnter.SetActive(canRunQuickly);
        onlyEnterSub.SetActive(isSide && !canSweep);
        hasQuickEnterSub.SetActive(isSide && canSweep);
    }

    private void ShowHero()
    {
        if (!row.IsSubDungeon())
            hero.Show(heroId);
    }

    private void ShowCost()
    {
        var isPoints = row.CostItemId == ItemIds.ActionPoint;
        uiActionPoint.Entity.SetActive(isPoints);
        uiCurrencyKey.Entity.SetActive(!isPoints);
        if (!isPoints)
            uiCurrencyKey.SetUp(row.CostItemId);
        quick.SetUp(row.CostItemId, row.Cost, disable: false);
        if (row.IsSubDungeon())
            Fare.ShowOn(bannerNoAd, subDungeonEnter, subDungeonEnter2, quickSub);
        else
            bannerNoAd.Close();
    }

    private void ShowBonuses()
    {
        var wheel = row.IsMainDungeon() ? Runtime.Current.Settings.GetInt(StoredNotes.BetterGuns) : 0;
        Switch(list2X, RunBonus.IsReady(row));
        Switch(weaponA, wheel == 1);
        Switch(weaponS, wheel == 2);

        static void Switch(List<Entity> marks, bool isOn) => marks.ForEach(mark => mark.SetActive(isOn));
    }

    private void AskAndEnter() => EntryAdvice.Give(this, row.Id, Enter);

    private void PayAndEnter()
    {
        if (!CanHeroGo())
            return;
        if (row.CostItemId == ItemIds.ActionPoint)
            PayWithPoints();
        else
            Fare.Pay(Enter);
    }

    // For players with too few action points: they watch an advertisement or, if none is left for today, pay with gems.
    private void PayWithPoints()
    {
        var (points, ads) = (Data.GetLobby().GetActionPointData(), this.GetAdService());
        if (points.HasActionPoint(row.Cost))
        {
            points.UseActionPoint(row.Cost);
            Enter();
        }
        else if (ads?.HasDungeonChestAd() == true)
        {
            ads.ShowRewarded(AdPlacement.EnterDungeon, isWatched =>
            {
                if (!isWatched)
                    return;
                ads.UseDungeonChestAd();
                Enter();
            });
        }
        else
        {
            var price = Configs.Current.EnterDungeonCash;
            this.GetUIManager().FindPopup<UIPopupCost>()?.SetUp("ConfirmEnterDungeonCash", price, () =>
            {
                this.GetMode<LobbyMode>()?.Spend(ItemIds.Cash, price, "EnterDungeon");
                Enter();
            }, null);
        }
    }

    private void RunQuickly()
    {
        if (!CanHeroGo())
            return;
        if (Data.GetLobby().GetActionPointData().HasActionPoint(row.Cost))
            QuickRun.Offer(this, heroId, row.Cost, ShowCost);
        else
            TooPoor.Tell(this, "NotEnoughAP");
    }

    private void Sweep()
    {
        if (!CanHeroGo())
            return;
        this.GetUIManager().FindPopup<UIPopupMessageBox>()?.ShowConfirmCancel("QuickSubDungeonConfirm", () => Fare.Pay(() =>
        {
            SideRunSweep.Give(this, row);
            SetUp(row.Id);
        }), null).WithPrice();
    }

    private bool CanHeroGo()
    {
        if (!IsHeroOwned)
            return false;
        if (!Data.GetWorldMap().IsHeroOnProbe(heroId))
            return true;
        this.GetUIManager().ShowToast(RowText.GetText("HeroProbeDungeon"));
        return false;
    }

    private void Enter()
    {
        if (Data.SelectedHero != heroId)
            this.GetTracking()?.LogEvent(new EventParam(IsUnique: false, "hero:equip", Param1: $"{heroId}"));
        Data.GetRecord().SetRecord(RecordType.SelectedHeroId, heroId);
        this.GetMode<LobbyMode>()?.EnterDungeon(row.Id);
    }
}
