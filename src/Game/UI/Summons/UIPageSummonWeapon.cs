using System.Numerics;
using Engine.UI;
using Game.Play;
using Game.UI.Lobby.Tabs;
using Game.UI.Pages;
using Game.UI.Store;
using Game.UI.Weapons.Companions;
using Game.UI.Widgets;

namespace Game.UI.Summons;

/// <summary>Lies over the hall of the gun summon: the buttons that pay, and the things that were caught.</summary>
public sealed class UIPageSummonWeapon : UIPage, IShowsPurchases
{
    private const int Elite = 5;
    private const int TenTimes = 10;
    private const float SkipSpeed = 3;

    public required UISummonLevel summonLevel;
    public required UICostButton summonButton;
    public required UICostButton summonButtonX10;
    public required UICostButton summonButtonSS;
    public required Button closeButton;
    public required Entity x10;
    public required Entity ready;
    public required Entity finish;
    public required Entity oneMore;
    public required Entity summonSSEffect;
    public required Entity redDot;
    public required Button skipButton;
    public required Button btnChanceInfo;
    public required Button btnAlbum;
    public List<UISummonItem> summons = [];
    public Element? fundSummonWeaponLevel;   // comes with the shop

    private readonly List<int> summonedIds = [];
    private int summonIndex;
    private int multiply;
    private bool isRevealing;

    /// <summary>The last summon was so lucky that another one follows for free.</summary>
    public bool HasOneMore { get; set; }

    private static DataBase Data => DataBase.Current;

    private LobbyMode? Mode => this.GetMode<LobbyMode>();

    private ISummonPage? SummonPage => Mode?.GetCurrentPage() as ISummonPage;

    protected override void Init()
    {
        base.Init();
        ShowMarks();
        skipButton.Entity.SetActive(false);
        fundSummonWeaponLevel?.Entity.SetActive(false);
        skipButton.Clicked += Skip;
        summonButton.OnClick = () => Summon(1, summonButton.ItemId == ItemIds.Cash, isFree: false);
        summonButtonX10.OnClick = () => Summon(TenTimes, summonButtonX10.ItemId == ItemIds.Cash, isFree: false);
        summonButtonSS.OnClick = SummonElite;
        closeButton.Clicked += () => Mode?.OpenWorldMapPage();
        btnAlbum.Clicked += () => this.GetUIManager()?.FindPopup<UIPopupMovingWeaponCollectionBook>()?.Open();
        btnChanceInfo.Clicked += () => this.GetUIManager()?.FindPopup<UIPopupSummonChance>()?.Open();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        this.GetUIManager()?.FindObject<UILobbyTabGroup>()?.Close();
        CloseItems();
        RefreshSummonButtons();
        summonLevel.SetUp();
        ShowButtons(true);
        ShowMarks(ready: true);
        skipButton.Entity.SetActive(false);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Runtime.Current.Clock.TimeScale = 1;
    }

    public void RefreshPurchases()
    {
        if (Entity.ActiveInHierarchy)
            RefreshSummonButtons();
    }

    /// <summary>Whoever lacks tickets sees what it costs in gems, if that would do.</summary>
    public void RefreshSummonButtons()
    {
        if (SummonPage is not { } page)
            return;
        var (tables, inventory) = (Data.Tables, Data.GetLobby().GetInventory());
        var row = SummonLevelQueries.FindCurrentLevel(tables, page.SummonId, Data.GetLobby().GetSummon(page.SummonId).GetExp());
        var price = row.Cost * StoreCashItemQueries.GetUnitCashPrice(tables, row.CostItemId);
        SetCost(summonButton, 1);
        SetCost(summonButtonX10, TenTimes);
        var elite = SummonLevelQueries.FindSummonLevel(tables, Elite, 1);
        summonButtonSS.CheckCost = false;
        summonButtonSS.SetUp(elite.CostItemId, elite.Cost, false);
        redDot.SetActive(inventory.GetAmount(elite.CostItemId) >= elite.Cost);

        void SetCost(UICostButton button, int times)
        {
            var isForGems = price > 0 && inventory.GetAmount(row.CostItemId) < times * row.Cost && inventory.GetAmount(ItemIds.Cash) >= times * price;
            button.SetUp(isForGems ? ItemIds.Cash : row.CostItemId, isForGems ? (int)(times * price) : times * row.Cost, false);
        }
    }

    public void RefreshLevelUpMarks()
    {
        foreach (var item in summons)
            item.RefreshLevelUp();
    }

    public void Summon(int times, bool isCash, bool isFree)
    {
        if (Mode is not { } mode || SummonPage is not { } page)
            return;
        multiply = times;
        isRevealing = false;
        HasOneMore = mode.Summon(page.SummonId, times, isCash, isFree);
        if (!isRevealing)
            return;   // it was refused, and everything stays as it was
        skipButton.Entity.SetActive(true);
        ShowMarks(x10: times > 1);
    }

    public void SummonElite()
    {
        var row = SummonLevelQueries.FindSummonLevel(Data.Tables, Elite, 1);
        if (Data.GetLobby().GetInventory().GetAmount(row.CostItemId) < row.Cost)
        {
            this.GetUIManager()?.ShowToast(RowText.GetText("EliteSummon_Explain"));
            return;
        }
        multiply = 1;
        Mode?.Summon(Elite, 1, isCash: false, isFree: false);
        HasOneMore = false;
        skipButton.Entity.SetActive(false);   // such a moment is not hurried
        ShowMarks(elite: true);
    }

    /// <summary>The hall begins to show a summon.</summary>
    public void OnSummonStart()
    {
        isRevealing = true;
        summonLevel.HideLevelUpEffect();
        ShowButtons(false);
        ready.SetActive(false);
        finish.SetActive(false);
        CloseItems();
        summonIndex = 0;
        summonedIds.Clear();
        Runtime.Current.Clock.TimeScale = 1;
    }

    /// <summary>Somebody was caught with something.</summary>
    /// <param name="item">what it is</param>
    /// <param name="from">where it was caught, on the screen</param>
    public void Summon(Drop item, Vector3 from)
    {
        if (summonIndex < 0 || summonIndex >= summons.Count)
            return;
        var cell = summons[summonIndex++];
        cell.SetUp(item.Id, 0, item.Amount, multiply > 1, item.isNew);
        if (summonedIds.Contains(item.Id))
            cell.HideLevelUp();
        else
            summonedIds.Add(item.Id);
        cell.Open();
        cell.FlyFrom(from);
    }

    /// <summary>Nobody is left in the hall.</summary>
    public void OnSummonFinish()
    {
        Runtime.Current.Clock.TimeScale = 1;
        skipButton.Entity.SetActive(false);
        ready.SetActive(false);
        summonLevel.PlayLevelUp(OnLevelUpDone);
    }

    /// <summary>The free summon that a lucky one earns.</summary>
    public async Task OneMore(float wait)
    {
        if (!HasOneMore)
            return;
        await Wait.Seconds(wait, GetCancellationToken());
        if (!Entity.ActiveInHierarchy)
            return;
        oneMore.SetActive(false);
        Summon(multiply, isCash: false, isFree: true);
    }

    private void OnLevelUpDone()
    {
        if (HasOneMore)
        {
            ShowMarks(oneMore: true);
        }
        else
        {
            ShowButtons(true);
            ShowMarks(finish: true);
        }
        RefreshSummonButtons();
        this.GetCombatRate()?.RecalculateCombatRate();
    }

    private void Skip()
    {
        Runtime.Current.Clock.TimeScale = SkipSpeed;
        skipButton.Entity.SetActive(false);
    }

    private void CloseItems()
    {
        foreach (var item in summons)
            item.Close();
    }

    private void ShowButtons(bool areShown)
    {
        foreach (var button in (ReadOnlySpan<Entity>)[summonButton.Entity, summonButtonX10.Entity, summonButtonSS.Entity, closeButton.Entity])
            button.SetActive(areShown);
        redDot.SetActive(redDot.ActiveSelf && areShown);
    }

    // One word at a time about how it stands.
    private void ShowMarks(bool ready = false, bool finish = false, bool oneMore = false, bool x10 = false, bool elite = false)
    {
        this.ready.SetActive(ready);
        this.finish.SetActive(finish);
        this.oneMore.SetActive(oneMore);
        this.x10.SetActive(x10);
        summonSSEffect.SetActive(elite);
    }
}
