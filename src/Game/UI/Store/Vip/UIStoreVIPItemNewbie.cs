using Engine.UI;
using Game.UI.Common;
using Game.UI.Store.Money;
using Game.UI.Widgets;

namespace Game.UI.Store.Vip;

/// <summary>Sells a pass that newcomers can buy once: three days with gifts and without advertisements.</summary>
public sealed class UIStoreVIPItemNewbie : UIObject
{
    public string pid = "com.ambergate.kova.vipn";
    public required Text nameText;
    public required UIIAPButton uiCostButton;
    public required UISale uiSale;
    public required UIStoreVIPItemReward day1;
    public required UIStoreVIPItemReward day2;
    public required UIStoreVIPItemReward day3;
    public required Entity completedBuy;
    public required Entity completedAdFree;
    public required Text adFreeRemainTime;

    private RunningTime timeLeft;

    public string Pid => pid;

    public NewbieVipState State => DataBase.Current.GetStore().GetStoreVIP().GetNewbieVipState(pid);

    protected override void Init()
    {
        uiCostButton.OnClick += SetUp;
        Entity.Add(new ClockWatch(ShowAdFreeTime));
    }

    public void SetUp()
    {
        Open();
        var row = DataBase.Current.Tables.FindStoreVIPItemByPid(pid);
        var isForSale = State == NewbieVipState.CanBuy;
        nameText.SetLocalizedText(row.Name);
        uiCostButton.SetUp(pid);
        uiCostButton.Entity.SetActive(isForSale);
        uiSale.SetUp(isForSale ? row.ValuePercent : 0);
        completedBuy.SetActive(!isForSale);
        day1.SetUp(pid, 0);
        day2.SetUp(pid, 1);
        day3.SetUp(pid, 2);
        ShowAdFreeTime();
    }

    private void ShowAdFreeTime()
    {
        var (state, adFree) = (State, DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.AdFree));
        var isRunning = state == NewbieVipState.Doing && !adFree.IsUnset() && !adFree.IsPassed();
        if (isRunning)
            timeLeft.Show(adFreeRemainTime, adFree.GetRemainSeconds());
        else
            (timeLeft, adFreeRemainTime.Content) = (default, RowText.GetText("VIP_UI_3dayadfree"));
        completedAdFree.SetActive(state != NewbieVipState.CanBuy && !isRunning);
    }
}
