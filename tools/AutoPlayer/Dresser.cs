using System.Numerics;
using Engine.UI;
using Game.Play;
using Game.UI.Gear;
using Game.UI.Gear.Heroes;
using Game.UI.Gear.Inventory;
using Game.UI.Gear.Merging;
using Game.UI.Gear.Panels;
using Game.UI.Gear.Stats;
using Game.UI.Pages;

namespace AutoPlayer;

/// <summary>Improves the hero's equipment: merges duplicates, carries the strongest companion, wears relics and buys stars.</summary>
internal sealed class Dresser(Hands hands) : Errand
{
    private enum Work
    {
        None,
        Merge,
        LevelCompanions,
        Carry,
        Grow,
        WearRelic,
        LevelRelic,
        CombineRunes,
    }

    public override string Name => "dresses";

    public override bool HasWork => FindWork() != Work.None;

    public override Vector2? FindStep()
    {
        if (IsShown<UIEquipGradeUpAllResult>() || IsShown<UIRuneGradeUpAllResult>() || IsShown<UIUpgradeHeroResult>())
            return EmptyPlace;
        if (Manager.GetTopPopup() is { } popup)
            return popup is UIPopupHeroDetail detail ? FindGrowth(detail) ?? Views.FindClose(detail.Entity) : null;
        return Page switch
        {
            PageWorldMap { IsMoving: false } when HasWork => Views.Find("equipTab"),
            PageLobbyEquip { View: { } page } => FindOnPage(page),
            _ => null,
        };
    }

    private static Work FindWork()
    {
        if (!DataBase.HasLoaded || !Data.GetOperationRank().IsUnlocked(OperationRankUnlock.Equip))
            return Work.None;
        if (UIInventoryGridEquip.CanLevelUpAll())
            return Work.Merge;
        if (UIInventoryGridMovingWeapon.CanLevelUpAny())
            return Work.LevelCompanions;
        if (FindBetterCompanion() > 0)
            return Work.Carry;
        if (UIPanelHeroStar.CanStarUp() || UIPanelHeroPrimary.HasFreeStatPoints())
            return Work.Grow;
        var knowsRelics = Data.GetTutorial().IsCompleted(Lesson.WornRelic);   // the player does not look at relics before a lesson has led him there
        if (knowsRelics && UIInventoryGridRelic.CanEquipAnyRelic(Data.SelectedHero) && FindRelic(relic => !IsWorn(relic)) > 0)
            return Work.WearRelic;
        if (knowsRelics && FindRelic(CanLevelUp) > 0)
            return Work.LevelRelic;
        return UIInventoryGridRune.CanCombineAny() ? Work.CombineRunes : Work.None;
    }

    private Vector2? FindOnPage(UIPageLobbyEquipNew page)
    {
        if (page.relicSelectMode.Entity.ActiveInHierarchy)
            return Views.PlaceOf((Array.Find(page.relicSelectMode.slots, slot => slot.Entity.ActiveSelf && !slot.item.Entity.ActiveSelf) ?? page.relicSelectMode.slots[0]).selectButton);
        return FindWork() switch
        {
            Work.Merge => Press<UIInventoryGridEquip>(page, grid => grid.btnLevelUpAll),
            Work.LevelCompanions => Press<UIInventoryGridMovingWeapon>(page, grid => grid.btnLevelUpAll),
            Work.CombineRunes => Press<UIInventoryGridRune>(page, grid => grid.btnLevelUpAll),
            Work.Carry => PressInfo<UIInventoryGridMovingWeapon, UIItemPanelMovingWeapon>(page, FindBetterCompanion(), panel => panel.btnEquip),
            Work.WearRelic => PressInfo<UIInventoryGridRelic, UIItemPanelRelic>(page, FindRelic(relic => !IsWorn(relic)), panel => panel.btnEquip),
            Work.LevelRelic => PressInfo<UIInventoryGridRelic, UIItemPanelRelic>(page, FindRelic(CanLevelUp), panel => panel.btnLevelUp.button),
            Work.Grow => Views.PlaceOf(page.btnHeroDetail),
            _ => Views.Find("mapTab"),
        };
    }

    private Vector2? FindGrowth(UIPopupHeroDetail detail) =>
        UIPanelHeroStar.CanStarUp() ? Views.PlaceOf(detail.panelHeroStar.upgradeHeroButton.button)
        : UIPanelHeroPrimary.HasFreeStatPoints() ? Views.PlaceOf(detail.panelHeroPrimary.btnAutoSetting)
        : null;

    // The place of a button in a list, or first of the tab that opens the list.
    private Vector2? Press<T>(UIPageLobbyEquipNew page, Func<T, Button?> find)
        where T : UIInventoryGrid
    {
        var grid = page.inventoryGridGroup.grids.OfType<T>().Single();
        if (grid.Entity.ActiveInHierarchy)
            return find(grid) is { } button ? Views.Reach(button, hands) : null;
        return Views.PlaceOf(page.inventoryTabGroup.tabs.Single(tab => tab.Type == grid.TabType).root);
    }

    private Vector2? PressInfo<TGrid, TPanel>(UIPageLobbyEquipNew page, int itemId, Func<TPanel, Button> find)
        where TGrid : UIInventoryGrid
        where TPanel : UIItemPanel
    {
        var panel = page.ItemInfoTop.panels.OfType<TPanel>().Single();
        if (panel.Entity.ActiveInHierarchy && panel.Item.GetId() == itemId)
            return Views.PlaceOf(find(panel));
        return Press<TGrid>(page, grid => grid.FindCell(itemId)?.button);
    }

    private static int FindBetterCompanion() => Data.GetLobby().GetEquipment().FindBetterCompanion().GetId();

    private static int FindRelic(Func<int, bool> suits) =>
        Data.GetLobby().GetInventory().GetRelicItems().Where(relic => relic.IsOwned()).Select(relic => relic.GetId()).FirstOrDefault(suits);

    private static bool IsWorn(int relicId) => Data.GetLobby().GetHeroDatas().GetSelected().IsRelicEquipped(relicId);

    private static bool CanLevelUp(int relicId) => Framework.GetInstance().GetCurrentMode() is LobbyMode lobby && lobby.CanLevelUpRelic(relicId);
}
