using Game.UI.Store.Packages;
using Game.UI.Store.Vip;

namespace Game.UI.Pages;

/// <summary>
/// Offers from the shop when the player comes to the map: first one that fits the last run, then each package that a cleared dungeon has unlocked.
/// </summary>
internal sealed class LobbyOffers(PageWorldMap page, CancellationToken token)
{
    private const int Due = 1;
    private const int Offered = 2;

    private static DataBase Data => DataBase.Current;

    /// <summary>Shows all offers one after the other. The task ends when the player has closed the last one.</summary>
    public async Task Show()
    {
        if (!page.HasStore())
            return;
        await ShowOccasion();
        if (!page.IsFinished())
            await ShowPackages();
    }

    private async Task ShowOccasion()
    {
        (RecordType Occasion, Func<UIPopup?> Offer)[] offers =
        [
            (RecordType.ShowPackageEquipA, () => OfferPackage(ProductIds.ArmourPackage)),
            (RecordType.ShowPackageNewbie, () => OfferPackage(ProductIds.NewcomerPackage)),
            (RecordType.ShowPackageVipSubDungeon, OfferSideRunPass),
        ];
        foreach (var (occasion, offer) in offers)
        {
            if (Data.GetRecord().GetRecord(occasion, 0) != Due)
                continue;
            await WaitUntilClosed(offer());
            if (page.IsFinished())
                return;   // the player has left the map before closing the offer, and sees it again next time
            Data.GetRecord().SetRecord(occasion, Offered);
            return;
        }
    }

    private async Task ShowPackages()
    {
        var settings = Runtime.Current.Settings;
        foreach (var row in Data.Tables.GetRows<RowStorePackageItem>())
        {
            var shown = $"ShowPackage_{row.Pid}";
            if (!row.HasTopDungeonCondition() || settings.Has(shown) || !page.CanBuyPackage(row.Pid))
                continue;
            await WaitUntilClosed(OfferPackage(row.Pid));
            if (page.IsFinished())
                return;
            settings.SetInt(shown, 1);
        }
    }

    private Task WaitUntilClosed(UIPopup? offer) => offer?.UntilClosed(token) ?? Task.CompletedTask;

    private UIPopup? OfferPackage(string pid) => page.GetUIManager().FindPopup<UIPopupPackage>() is { } popup && popup.SetUp(pid) ? popup : null;

    private UIPopupVIP? OfferSideRunPass()
    {
        if (Data.GetStore().GetStoreVIP().FindItem(ProductIds.SideRunPass).IsValid() || page.GetUIManager().FindPopup<UIPopupVIP>() is not { } popup)
            return null;
        popup.Open();
        popup.OpenVipProduct(ProductIds.SideRunPass);
        return popup;
    }
}
