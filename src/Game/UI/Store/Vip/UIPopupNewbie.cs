using Game.Play.Purchases;
using Game.UI.Common;
using Game.UI.Store.Money;

namespace Game.UI.Store.Vip;

/// <summary>The passes for newcomers.</summary>
[InLobby]
public sealed class UIPopupNewbie : UIPopup, IShowsPurchases
{
    private const int HoursBetweenOffers = 8;

    private static readonly int[] order = [2, 3, 1];   // the order in which the passes are offered

    public required UIBannerFirstIAP bannerFirstIAP;
    public UIStoreVIPItemNewbie[] packages = [];
    public UINewbieVipTab[] tabs = [];

    protected override void Init()
    {
        base.Init();
        foreach (var tab in tabs)
            tab.OnSelect += ShowPackage;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.ShowVipNewbie).SetAt(DataBase.Current.Now.AddHours(HoursBetweenOffers));
        SetUp();
    }

    public void SetUp()
    {
        bannerFirstIAP.SetUp();
        var next = order.FirstOrDefault(id => GetPackage(id).State != NewbieVipState.Finished, order[0]);
        var tab = tabs.First(tab => tab.Id == next);
        if (tab.IsOn)
            ShowPackage(next);
        else
            tab.Select();
    }

    public void RefreshPurchases()
    {
        if (IsOpen())
            SetUp();
    }

    /// <summary>Whether the player can buy one of the passes, or still gets something from one.</summary>
    public bool HasOpenPackage() => packages.Any(package => package.State == NewbieVipState.Doing || (package.State == NewbieVipState.CanBuy && this.HasStore()));

    private UIStoreVIPItemNewbie GetPackage(int id) => packages[id - 1];

    private void ShowPackage(int id)
    {
        foreach (var package in packages)
            package.Close();
        GetPackage(id).SetUp();
    }
}

public sealed class UINewbieVipTab : UITab;
