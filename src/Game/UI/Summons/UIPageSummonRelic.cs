using Game.Play;

namespace Game.UI.Summons;

public sealed class UIPageSummonRelic : UIPageSummon
{
    protected override void Init()
    {
        base.Init();
        summonButton.OnClick += () => Summon(1);
        summonButtonX10.OnClick += () => Summon(TenTimes);
    }

    public override void RefreshSummonButtons()
    {
        if (SummonPage is not { } page)
            return;
        var row = FindLevel(page.SummonId);
        summonButton.SetUp(row.CostItemId, row.Cost, disable: false);
        summonButtonX10.SetUp(row.CostItemId, TenTimes * row.Cost, disable: false);
    }

    public void Summon(int times)
    {
        if (SummonPage is not { } page)
            return;
        Multiply = times;
        Mode?.Summon(page.SummonId, times, isCash: false, isFree: false);
        x10.SetActive(times > 1);
    }

    public override void OnSummonFinish()
    {
        ready.SetActive(false);
        finish.SetActive(true);
        summonLevel.PlayLevelUp(() =>
        {
            ShowButtons(true);
            RefreshSummonButtons();
        });
    }

    protected override void SetUpItem(UISummonItem cell, in Drop item) => cell.SetUp(item.Id, 1, item.Amount, Multiply > 1, item.isNew);
}
