using Game.UI.Store.Money;
using Game.UI.Store.Packages;
using Game.UI.Store.Vip;
using Game.UI.Summons;

namespace Game.UI.Pages;

/// <summary>What the shop offers when the player comes to the map: one thing at most, once, and nothing that he cannot buy.</summary>
internal sealed class LobbyOffers(PageWorldMap page, CancellationToken token)
{
    private const int Due = 1;
    private const int Offered = 2;

    private static DataBase Data => DataBase.Current;

    /// <summary>Ends when the player has closed it, and seen what he has bought. Answers whether there was anything.</summary>
    public async Task<bool> Show()
    {
        if (page.GetInApp()?.IsReady() != true || FindOffer() is not { } popup)
            return false;
        await Wait.Until(
            () => !popup.IsOpen() && page.GetUIManager()?.FindIfThere<UIIAPReward>() is not { Entity.ActiveInHierarchy: true }
                && page.GetUIManager()?.FindIfThere<UISummonHeroResult>()?.IsBusy != true, token);
        return true;
    }

    private UIPopup? FindOffer() =>
        TakeOccasion(RecordType.ShowPackageEquipA, () => OfferPackage(ProductIds.ArmourPackage))
        ?? TakeOccasion(RecordType.ShowPackageNewbie, () => OfferPackage(ProductIds.NewcomerPackage))
        ?? TakeOccasion(RecordType.ShowPackageVipSubDungeon, OfferSideRunPass)
        ?? OfferNextPackage();

    // Runs have noted that there is one.
    private static UIPopup? TakeOccasion(RecordType occasion, Func<UIPopup?> offer)
    {
        if (Data.GetRecord().GetRecord(occasion, 0) != Due)
            return null;
        Data.GetRecord().SetRecord(occasion, Offered);
        return offer();
    }

    private UIPopup? OfferPackage(string pid) => page.GetUIManager()?.FindPopup<UIPopupPackage>() is { } popup && popup.SetUp(pid) ? popup : null;

    private UIPopupVIP? OfferSideRunPass()
    {
        if (Data.GetStore().GetStoreVIP().FindItem(ProductIds.SideRunPass).IsValid() || page.GetUIManager()?.FindPopup<UIPopupVIP>() is not { } popup)
            return null;
        popup.Open();
        popup.OpenVipProduct(ProductIds.SideRunPass);
        return popup;
    }

    // Those that a dungeon has brought.
    private UIPopup? OfferNextPackage()
    {
        var settings = Runtime.Current.Settings;
        foreach (var row in Data.Tables.GetRows<RowStorePackageItem>())
        {
            var shown = $"ShowPackage_{row.Pid}";
            if (!row.HasTopDungeonCondition() || settings.Has(shown) || !page.CanBuyPackage(row.Pid))
                continue;
            settings.SetInt(shown, 1);
            return OfferPackage(row.Pid);
        }
        return null;
    }
}
