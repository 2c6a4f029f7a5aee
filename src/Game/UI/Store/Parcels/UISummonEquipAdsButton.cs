/*
 * Counts down to the scheduled time of the next free parcel and raises OnClick only once that time
 * is reached. The button gives nothing itself. Its listener shows the advertisement and moves the
 * schedule on, after which SetUp shows the countdown again.
 */
using Engine.UI;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Store.Parcels;

/// <summary>The button that opens one parcel a day for an advertisement.</summary>
public sealed class UISummonEquipAdsButton : UIObject
{
    public required Button button;
    public required Text remainTimeText;
    public required Text readyText;
    public required Entity redDot;

    public event Action? OnClick;

    public bool IsReady => DataBase.Current.Now >= DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.FreeSummonEquip).GetAt();

    protected override void Init()
    {
        button.Clicked += OnClickButton;
        readyText.SetLocalizedText("UI_OnceADay");
        Entity.Add(new ClockWatch(SetUp));
    }

    public void SetUp()
    {
        var isReady = IsReady;
        if (!isReady)
        {
            var left = DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.FreeSummonEquip).GetAt() - DataBase.Current.Now;
            // The cast drops the fraction, so 59.9 seconds count as 59.
            remainTimeText.Content = NumberFormat.FormatDurationInt((int)left.TotalSeconds);
        }
        remainTimeText.Entity.SetActive(!isReady);
        readyText.Entity.SetActive(isReady);
        redDot.SetActive(false);
        button.LooksDisabled = !isReady;
    }

    private void OnClickButton()
    {
        // Asked anew, because the time may have come since the last SetUp.
        if (IsReady)
            OnClick?.Invoke();
        else
            this.GetUIManager().ShowToast(RowText.GetText("NotYetTime"));
    }
}
