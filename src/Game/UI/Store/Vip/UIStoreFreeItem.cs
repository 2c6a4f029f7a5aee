using Game.Services.Ads;

namespace Game.UI.Store.Vip;

public sealed class UIStoreFreeItem : UIObject
{
    /// <summary>The group of free items that starts again each day.</summary>
    public const int Daily = 1;

    private UIFreeItem[] items = [];

    /// <summary>Whether a present waits for the player that costs not even an advertisement.</summary>
    public static bool IsDue
    {
        get
        {
            var data = DataBase.Current;
            var present = data.GetStore().GetStoreFreeItem().GetFreeItem(Daily);
            // Does not begin the new day itself: the player may be watching an advertisement for one of the old day's presents.
            var taken = present.GetSchedule().IsPassed() ? 0 : present.GetStep();
            var next = data.Tables.FindFreeItem(Daily, taken + 1);
            return next.IsValid() && !next.IsAd;
        }
    }

    protected override void Init() => items = [.. Entity.GetAllInChildren<UIFreeItem>(includeInactive: true)];

    public void SetUp()
    {
        DataBase.Current.GetStore().GetStoreFreeItem().GetFreeItem(Daily).Renew();
        foreach (var item in items)
            item.SetUp(Daily);
    }

    public void LogAdOffer()
    {
        if (items.Any(item => item.IsAdAvailable()))
            ATavrin.LogRewardedAd(AdPlacement.FreeItem);
    }
}
