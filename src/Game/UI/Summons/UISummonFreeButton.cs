using Engine.UI;
using Game.Services.Ads;
using Game.UI.Widgets;

namespace Game.UI.Summons;

/// <summary>The button for a relic summon that is free every few hours. In between, the player can get another one by watching an advertisement.</summary>
public sealed class UISummonFreeButton : UIObject
{
    public required Button button;
    public required Text remainTimeText;
    public required Entity readyText;
    public required Entity redDot;
    public required Entity iconAds;

    private bool? wasDue;

    public event Action<bool>? OnClick;

    /// <summary>Raised with true when the free summon can be used, and with false when it has been used.</summary>
    public event Action<bool>? OnDue;

    /// <summary>Whether the next summon costs an advertisement.</summary>
    public bool IsAd { get; private set; }

    protected override void Init()
    {
        button.Clicked += () => OnClick?.Invoke(IsAd);
        Entity.Add(new ClockWatch(SetUp));
    }

    public void SetUp()
    {
        var left = DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.FreeSummonRelic).GetAt() - DataBase.Current.Now;
        var ads = this.GetAdService();
        var isDue = left <= TimeSpan.Zero;
        if (isDue)
            ads?.ResetRelicAd();
        else
            remainTimeText.Content = NumberFormat.FormatDurationInt((int)left.TotalSeconds);
        IsAd = !isDue && ads?.HasRelicAd() == true;
        remainTimeText.Entity.SetActive(!isDue && !IsAd);
        readyText.SetActive(isDue || IsAd);
        iconAds.SetActive(IsAd);
        redDot.SetActive(isDue);
        button.LooksDisabled = !isDue && !IsAd;
        if (wasDue != isDue)
            OnDue?.Invoke(isDue);
        wasDue = isDue;
    }

    public void LogAdOffer()
    {
        if (IsAd)
            ATavrin.LogRewardedAd(AdPlacement.SummonRelic);
    }
}
