using Game.UI.Choices;
using Game.UI.Store;
using Game.UI.Store.Packages;

namespace Game.Tests.Play;

/// <summary>Bundles of things that are sold together, and the one that is free.</summary>
public sealed class PackageTests : LobbyTest
{
    private const double Day = 24 * 3600;

    [Test]
    public void Packages_come_back_each_day_week_and_month()
    {
        var popup = Game.Views.FindPopup<UIPopupRepeatPackage>()!;
        var panels = popup.Entity.GetAllInChildren<UIPanelRepeatPackage>(includeInactive: true).ToList();
        var tabs = popup.Entity.GetAllInChildren<UIRepeatPackageTab>(includeInactive: true).ToList();
        popup.Open();
        for (var day = new DateTime(2026, 1, 5); day <= new DateTime(2026, 2, 4); day = day.AddDays(1))
        {
            Assert.That(Data.Now.Date, Is.EqualTo(day));
            for (var i = 0; i < tabs.Count; i++)
            {
                tabs[i].Select();
                Game.Step(0.1);
                Take(panels[i]);
                Take(panels[i]);
            }
            Game.Runtime.RunFrame(Day);
        }
        string[] products = ["daily1", "weekly1", "monthly1"];
        var bought = products.Select(product => Count($"com.ambergate.kova.{product}"));
        Assert.That(bought, Is.EqualTo((int[])[31, 5, 2]));
        Assert.That(Items.GetEquipmentItems().Count(item => item.GetId() == 5203), Is.EqualTo(5 * 2), "what was chosen each week");
        const int Free = 31, Daily = 31 * 3, Weekly = 5 * 10, Monthly = 2 * 30, First = 10, Thanks = 2 * 5;
        Assert.That(Items.GetAmount(ItemIds.GunTicket), Is.EqualTo(Free + Daily + Weekly + Monthly + First + Thanks));
    }

    private static int Count(string pid)
    {
        var purchase = Data.GetStore().GetStoreIAP().FindItem(pid);
        return purchase.ResetPeriodBuyCount();
    }

    // As somebody does who takes whatever he can get.
    private void Take(UIPanelRepeatPackage panel)
    {
        panel.ads?.button.Click();
        foreach (var card in panel.Entity.GetAllInChildren<UIStoreRepeatPackageItem>())
        {
            if (card.soldOut.Entity.ActiveSelf)
                continue;
            card.uiCostButton.button.Click();
            if (Game.Views.FindPopup<UIPopupSelectReward>() is { } choice && choice.IsOpen())
            {
                Game.Step(0.1);
                choice.Entity.GetAllInChildren<UISelectItem>().ElementAt(1).Select();
                choice.selectItem.Click();
                card.uiCostButton.button.Click();
            }
            Game.Views.FindPopup<UIPopupTestStore>()!.btnBuy.Click();
            Game.RunUntil(() => card.soldOut.Entity.ActiveSelf);
        }
    }
}
