using Game.UI.Relics;
using Game.UI.Store;
using Game.UI.Store.Gems;
using Game.UI.Store.Parcels;
using Game.UI.Weapons;
using Game.UI.Weapons.Companions;

namespace Game.UI.Summons;

/// <summary>The views in which things are won and weapons are looked after, in the order in which they lie on each other.</summary>
public static class SummonViews
{
    public static void AddPages(Scene scene)
    {
        FrameworkScene.AddView<UIPageSummonWeapon>(scene);
        FrameworkScene.AddView<UIPageLobbyStore>(scene);
        FrameworkScene.AddView<UIPageLobbyRelic>(scene);
    }

    public static void AddPopups(Scene scene)
    {
        FrameworkScene.AddView<UIPopupArmory>(scene);
        FrameworkScene.AddView<UIPopupMovingWeaponCollectionBook>(scene);
        FrameworkScene.AddView<UIPopupMovingWeaponUpgrade>(scene);
        FrameworkScene.AddView<UIPopupSubWeaponUpgradeInfo>(scene);
        FrameworkScene.AddView<UIUpgradeMovingWeaponResult>(scene);
        FrameworkScene.AddView<UIPopupSummonChance>(scene);
        FrameworkScene.AddView<UISummonHeroResult>(scene);
        FrameworkScene.AddView<UIRouletteRelic>(scene);
        FrameworkScene.AddView<UISummonEquipReward>(scene);
        FrameworkScene.AddView<UISummonEquipAReward>(scene);
        FrameworkScene.AddView<UIPopupSummonEquipInfo>(scene);
        FrameworkScene.AddView<UIPopupBuy>(scene);
        FrameworkScene.AddView<UIPopupCashExchange>(scene);
        FrameworkScene.AddView<UIPopupCashStore>(scene);
        AddWeaponDetails(scene);
    }

    /// <summary>Also for runs, in which weapons lie about.</summary>
    public static void AddWeaponDetails(Scene scene)
    {
        FrameworkScene.AddView<UIPopupMovingWeapon>(scene);
        FrameworkScene.AddView<UIPopupFixedWeapon>(scene);
        FrameworkScene.AddView<UIPopupThrowWeapon>(scene);
    }
}
