/*
 * Draws one relic slot of a hero and answers taps on it. SetUp stores the hero and the index, on
 * which the click handlers rely later, and sets the cell, the lock and the red dot from the lobby
 * data. A tap on the relic opens its details. A tap on the button shows a toast, offers the slot
 * for gems or turns the gear page to the relics, depending on what is unlocked.
 */
using Engine.UI;
using Game.Play;
using Game.UI.Gear.Inventory;
using Game.UI.Gear.Panels;
using Game.UI.Store;

namespace Game.UI.Gear.Slots;

/// <summary>A hero's slot for a relic. It is filled, empty, or still has to be unlocked with gems.</summary>
public sealed class UIRelicSlot : UIGearSlot
{
    public required Entity lockSlot;
    public required Entity redDot;
    public required Button btnBuy;

    private int hero;
    private int index;

    private static DataBase Data => DataBase.Current;

    protected override void Init()
    {
        base.Init();
        btnBuy.Clicked += OnClickBuy;
        item.OnSelect += OnSelectRelic;
    }

    public void SetUp(int heroId, int slot)
    {
        (hero, index) = (heroId, slot);
        var heroes = Data.GetLobby().GetHeroDatas();
        var relic = heroes.GetHero(heroId).GetRelicSlot(slot);
        ShowCell(!relic.IsEmpty());
        if (!relic.IsEmpty())
        {
            // The hero's slot knows the relic by its item id, but the cell is filled by uid, so
            // the inventory has to translate.
            item.SetUp(Data.GetLobby().GetInventory().FindItem(relic.GetId()).GetUid());
            item.HideMarkers();
            item.HideGauge();
        }
        lockSlot.SetActive(!heroes.IsRelicSlotOpen(slot));
        redDot.SetActive(CanEquipRelic(heroId, slot));
    }

    public static bool CanEquipRelic(int heroId, int slot) => Data.GetLobby().GetHeroDatas().GetHero(heroId).CanEquipRelic(slot);

    private void OnSelectRelic(long uid, int id) => OpenInfo(ItemPanelType.Relic)?.SetUpByUid(uid);

    private void OnClickBuy()
    {
        if (!Data.GetOperationRank().IsUnlocked(OperationRankUnlock.Relic))
        {
            this.GetUIManager().ShowToast(RowText.GetUnlockLevelText(OperationRankUnlock.Relic));
            return;
        }
        var heroes = Data.GetLobby().GetHeroDatas();
        // The rank is checked first, so the price popup appears only once relics as a whole are
        // unlocked.
        if (!heroes.IsRelicSlotOpen(index))
        {
            this.GetUIManager().FindPopup<UIPopupCost>()?.SetUp("ConfirmBuyRelicSlot", heroes.GetRelicSlotPrice(), OnBuyConfirmed, null);
            return;
        }
        // Only an open and empty slot leads to the relic tab, and a page that already shows it is
        // not set up again.
        if (heroes.GetHero(hero).GetRelicSlot(index).IsEmpty() && this.GetUIManager().FindPage<UIPageLobbyEquipNew>() is { } page
            && page.CurrentTabType != InventoryTabType.Relic)
            page.SetUp(InventoryTabType.Relic);
    }

    private void OnBuyConfirmed()
    {
        this.GetMode<LobbyMode>()?.BuyRelicSlot(index);
        PlayEquipEffect();
    }
}
