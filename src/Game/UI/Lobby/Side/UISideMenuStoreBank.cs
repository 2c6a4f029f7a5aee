using Engine.UI;
using Game.UI.Store.Bank;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Side;

/// <summary>The side menu's entry for the bank, with the amount saved so far. A full bank waits some days for the player to buy it and is then emptied.</summary>
public sealed class UISideMenuStoreBank : UISideMenuEntry<UIPopupStoreBank>
{
    public required Entity redDot;
    public required Text txtNow;
    public required Entity clock;
    public required Text remainTime;

    private RunningTime timeLeft;

    private static StoreBankDataWrapper Bank => DataBase.Current.GetStore().GetStoreBank();

    private static RowStoreBank Row => DataBase.Current.Tables.FindStoreBank(Bank.GetLevel());

    public override bool IsCalling => redDot.ActiveSelf;

    protected override OperationRankUnlock Unlock => OperationRankUnlock.Bank;

    protected override void Init()
    {
        base.Init();
        Entity.Add(new ClockWatch(Show));
    }

    public override void SetUp()
    {
        base.SetUp();
        if (!Row.IsValid() || !this.HasStore())
            Close();
        else
            Show();
    }

    private void Show()
    {
        if (!Bank.GetSchedule().IsUnset() && Bank.GetSchedule().IsPassed())
            Bank.Reset();
        var isFull = Bank.GetAmount() >= Row.Max;
        var seconds = Bank.GetSchedule().IsUnset() ? 0 : Bank.GetSchedule().GetRemainSeconds();
        txtNow.Content = isFull ? RowText.GetText("Level_Last") : NumberFormat.FormatShort(Bank.GetAmount());
        redDot.SetActive(isFull);
        clock.SetActive(isFull && seconds >= 1);
        timeLeft.Show(remainTime, seconds);
    }
}
