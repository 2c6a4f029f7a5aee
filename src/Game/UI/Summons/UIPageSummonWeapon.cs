using Engine.UI;
using Game.Play;
using Game.UI.Common;
using Game.UI.Store.Funds;
using Game.UI.Weapons.Companions;
using Game.UI.Widgets;

namespace Game.UI.Summons;

/// <summary>The page of the gun summon, which also has an elite summon and sometimes a free one.</summary>
[InLobby]
public sealed class UIPageSummonWeapon : UIPageSummon
{
    private const float SkipSpeed = 3;

    public required UICostButton summonButtonSS;
    public required Entity oneMore;
    public required Entity summonSSEffect;
    public required Entity redDot;
    public required Button skipButton;
    public required Button btnChanceInfo;
    public required Button btnAlbum;
    public required UISideMenuFundSummonWeaponLevel fundSummonWeaponLevel;

    private bool isRevealing;

    /// <summary>
    /// Whether the last summon was lucky, so that a free one follows. This is saved, so the free summon follows even after a
    /// restart.
    /// </summary>
    public bool HasOneMore
    {
        get => Owed > 0;
        set => Data.GetRecord().SetRecord(RecordType.OwedSummon, value ? Multiply : 0);
    }

    private static int Owed => Data.GetRecord().GetRecord(RecordType.OwedSummon, 0);

    protected override void Init()
    {
        base.Init();
        ShowMarks();
        skipButton.Entity.SetActive(false);
        skipButton.Clicked += Skip;
        summonButton.OnClick += () => Summon(1, summonButton.ItemId == ItemIds.Cash, isFree: false);
        summonButtonX10.OnClick += () => Summon(TenTimes, summonButtonX10.ItemId == ItemIds.Cash, isFree: false);
        summonButton.OnLowCost += () => Mode?.OfferGems();
        summonButtonX10.OnLowCost += () => Mode?.OfferGems();
        summonButtonSS.CheckCost = false;
        summonButtonSS.OnClick += SummonElite;
        Entity.Add(new SaveWatch(RefreshSummonButtons));
        btnAlbum.Clicked += () => this.GetUIManager().FindPopup<UIPopupMovingWeaponCollectionBook>()?.Open();
        btnChanceInfo.Clicked += () => this.GetUIManager().FindPopup<UIPopupSummonChance>()?.Open();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        ShowButtons(!HasOneMore);
        ShowMarks(ready: !HasOneMore, oneMore: HasOneMore);
        skipButton.Entity.SetActive(false);
        RefreshFund();
    }

    /// <summary>Updates the buttons, because the fund may have given tickets.</summary>
    public void RefreshFund()
    {
        fundSummonWeaponLevel.SetUp();
        RefreshSummonButtons();
    }

    protected override void OnClose()
    {
        base.OnClose();
        Runtime.Current.Clock.TimeScale = 1;
    }

    /// <summary>If the player has too few tickets but enough gems, the buttons show the price in gems.</summary>
    public override void RefreshSummonButtons()
    {
        if (SummonPage is not { } page)
            return;
        var (row, inventory) = (FindLevel(page.SummonId), Data.GetLobby().GetInventory());
        SetCost(summonButton, 1);
        SetCost(summonButtonX10, TenTimes);
        var elite = Data.Tables.FindSummonLevel(SummonIds.Elite, 1);
        summonButtonSS.SetUp(elite.CostItemId, elite.Cost, disable: false);
        redDot.SetActive(summonButtonSS.Entity.ActiveSelf && inventory.GetAmount(elite.CostItemId) >= elite.Cost);
        summonButtonX10.button.ShowAsMain(!summonButtonX10.button.LooksDisabled);
        summonButton.button.ShowAsMain(summonButtonX10.button.LooksDisabled);

        void SetCost(UICostButton button, int times)
        {
            var cost = times * row.Cost;
            if (inventory.GetAmount(row.CostItemId) < cost && StoreCashItemQueries.CanPayInGems(Data.Tables, row.CostItemId, cost))
                button.SetUp(ItemIds.Cash, StoreCashItemQueries.GetGemPrice(Data.Tables, row.CostItemId, cost), disable: false);
            else
                button.SetUp(row.CostItemId, cost, disable: false);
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
        Multiply = times;
        isRevealing = false;
        var isLucky = mode.Summon(page.SummonId, times, isCash, isFree);
        if (!isRevealing)
            return;   // the summon was refused, and nothing changes
        HasOneMore = isLucky;
        skipButton.Entity.SetActive(true);
        ShowMarks(x10: times > 1);
    }

    public void SummonElite()
    {
        var row = Data.Tables.FindSummonLevel(SummonIds.Elite, 1);
        if (Data.GetLobby().GetInventory().GetAmount(row.CostItemId) < row.Cost)
        {
            this.GetUIManager().ShowToast(RowText.GetText("EliteSummon_Explain"));
            return;
        }
        Multiply = 1;
        Mode?.Summon(SummonIds.Elite, 1, isCash: false, isFree: false);
        HasOneMore = false;
        skipButton.Entity.SetActive(false);   // the player shall see the whole elite summon, so there is no button to skip it
        ShowMarks(elite: true);
    }

    public override void OnSummonStart()
    {
        base.OnSummonStart();
        isRevealing = true;
        Runtime.Current.Clock.TimeScale = 1;
    }

    public override void OnSummonFinish()
    {
        Runtime.Current.Clock.TimeScale = 1;
        skipButton.Entity.SetActive(false);
        ready.SetActive(false);
        summonLevel.PlayLevelUp(OnLevelUpDone);
    }

    /// <summary>Starts the free summon that a lucky one has earned.</summary>
    public async Task OneMore(float wait)
    {
        if (!HasOneMore)
            return;
        await Wait.Seconds(wait, GetCancellationToken());
        if (!Entity.ActiveInHierarchy)
            return;
        oneMore.SetActive(false);
        Summon(Owed, isCash: false, isFree: true);
    }

    protected override void SetUpItem(UISummonItem cell, in Drop item) => cell.SetUp(item.Id, 0, item.Amount, Multiply > 1, item.isNew);

    protected override void ShowButtons(bool areShown)
    {
        base.ShowButtons(areShown);
        summonButtonSS.Entity.SetActive(areShown);
        redDot.SetActive(redDot.ActiveSelf && areShown);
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
        RefreshFund();
    }

    private void Skip()
    {
        Runtime.Current.Clock.TimeScale = SkipSpeed;
        skipButton.Entity.SetActive(false);
    }

    // Shows the mark for the current state of the summon, and hides all others.
    private void ShowMarks(bool ready = false, bool finish = false, bool oneMore = false, bool x10 = false, bool elite = false)
    {
        this.ready.SetActive(ready);
        this.finish.SetActive(finish);
        this.oneMore.SetActive(oneMore);
        this.x10.SetActive(x10);
        summonSSEffect.SetActive(elite);
    }
}
