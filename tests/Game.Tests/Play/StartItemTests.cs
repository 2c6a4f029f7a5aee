/*
 * Follows a start item from the offer to the run. DrawUntilThereAre plays runs until the wanted
 * kinds are offered, OpenDoor opens the entry popup, Buy goes through the stall, and Start begins
 * the run whose hero and inventory are checked. An offer is a position among the current offers,
 * while Slots gives the ids of what lies in the places, zero for an empty one. Offers have to be
 * drawn before anything is bought, because drawing plays runs, and the door has to be open before
 * the stall, because the slot buttons are searched in it.
 */
using Game.Play;
using Game.UI.Common;
using Game.UI.Lobby.Entry;
using Game.UI.Lobby.Entry.StartItems;

namespace Game.Tests.Play;

/// <summary>Tests the items that the player buys before a run and begins it with.</summary>
public sealed class StartItemTests : LobbyTest
{
    private UIPopupStartItem Stall => Game.Views.FindPopup<UIPopupStartItem>()!;

    private UIPopupEnterDungeonNew Door => Game.Views.FindPopup<UIPopupEnterDungeonNew>()!;

    [Test]
    public void A_run_begins_with_what_was_bought_for_it_and_the_next_one_without()
    {
        var offers = DrawUntilThereAre(ItemType.FixedWeapon, ItemType.FixedWeapon, ItemType.ThrowWeapon, ItemType.Potion, ItemType.Currency);
        // The rows are kept here, because the offers are others once a run has been played.
        var rows = offers.Select(offer => Data.GetLobby().GetStartItems().GetItem(offer).GetRow()).ToList();
        var (gun, grenades, potion) = (rows[0], rows[2], rows[3]);
        Lobby.AddItem(ItemIds.Scrap, 10_000);
        Lobby.AddItem(ItemIds.Cash, 100);
        var before = Items.GetAmount(ItemIds.Scrap);
        OpenDoor();
        Buy(slot: 0, offers[0]);
        Buy(slot: 1, offers[1]);
        Assert.That((Stall.IsOpen(), Stall.costButton.Entity.ActiveSelf), Is.EqualTo((true, false)), "a second gun");
        // The stall stays open when nothing was bought, so it is closed before another slot is
        // tapped.
        Stall.Close();
        Buy(slot: 1, offers[2]);
        Buy(slot: 2, offers[3]);
        // The potion lies in this slot already, so the stall asks before it replaces it. The
        // answer is no, and the potion has to stay.
        Buy(slot: 2, offers[4]);
        Game.Answer("ReplaceStartItem", yes: false);
        Stall.Close();
        Assert.That(Slots(), Is.EqualTo(new[] { gun.Id, grenades.Id, potion.Id }));
        // Only three prices are gone: neither the refused gun nor the declined replacement may
        // cost anything.
        Assert.That(before - Items.GetAmount(ItemIds.Scrap), Is.EqualTo(gun.Cost + grenades.Cost + potion.Cost));

        // This dungeon must not use up the items: the hero has no gun in it, and the gun still
        // lies in its slot after the reward.
        Start(701);
        Assert.That(Data.GetDungeon().GetHero().GetFixedWeapon().IsEmpty(), "side runs are short");
        Data.Reward();
        Assert.That(Slots(), Does.Contain(gun.Id));

        // The first run has everything that was bought. For the second the expected value is
        // default, a tuple of four zeros, because the slots were emptied with the first.
        for (var run = 1; run <= 2; run++)
        {
            Start(1);
            var (hero, bag) = (Data.GetDungeon().GetHero(), Data.GetDungeon().GetInventory());
            Assert.That(
                (hero.GetFixedWeapon().GetId(), hero.GetThrowWeapon().GetId(), hero.GetThrowWeapon().GetAmmo(), bag.GetAmount(ItemIds.Potion)),
                Is.EqualTo(run == 1 ? (gun.ItemId, grenades.ItemId, grenades.Amount, potion.Amount) : default));
            Data.Reward();
            Assert.That(Slots(), Is.All.Zero);
        }
    }

    [Test]
    public void A_key_is_handed_over_once_even_when_the_run_comes_to_nothing()
    {
        var offers = Data.GetLobby().GetStartItems();
        while (!offers.GetItems().Any(IsKey))
        {
            Start(1);
            Data.Reward();
            offers = Data.GetLobby().GetStartItems();
        }
        // Puts the key into the slot directly, without the stall and without paying.
        offers.SelectItem(slot: 0, offers.GetItems().First(IsKey).GetIndex());
        var before = Items.GetAmount(ItemIds.ChestKey);
        // Both runs are broken off without a reward. With 5 keys before, there are 6 after the
        // first start and still 6 after the second.
        for (var run = 1; run <= 2; run++)
        {
            Start(1);
            Assert.That(Items.GetAmount(ItemIds.ChestKey), Is.EqualTo(before + 1), $"run {run}");
            Data.BreakOffRun();
        }
    }

    [Test]
    public void What_is_offered_can_be_exchanged_once_and_bought_once()
    {
        var potion = DrawUntilThereAre(ItemType.Potion)[0];
        Items.RemoveItem(ItemIds.Scrap, Items.GetAmount(ItemIds.Scrap));
        OpenDoor();
        // The tap on the price is possible without money, but it opens the exchange for cash
        // instead of filling the slot.
        Buy(slot: 0, potion);
        Assert.That((Stall.IsOpen(), Slots().Sum()), Is.EqualTo((true, 0)), "he cannot pay");
        Game.Views.FindPopup<Game.UI.Store.UIPopupCashExchange>()!.Close();

        Lobby.AddItem(ItemIds.Scrap, 1000);
        // The stall is still open with the potion chosen, so paying needs only this tap.
        Game.Tap(Stall.costButton);
        Assert.That(Slots(), Is.EqualTo(new[] { Data.GetLobby().GetStartItems().GetItem(potion).GetId(), 0, 0 }));
        OpenStall(1);
        Choose(potion);
        Assert.That((Stall.selectStartItem.soldOut.ActiveSelf, Stall.costButton.Entity.ActiveSelf), Is.EqualTo((true, false)));
        // The lobby itself has to refuse too, not only the hidden button.
        Assert.That(Lobby.BuyStartItem(slot: 1, potion), Is.False);
        var before = Offers();
        Game.Tap(Stall.refreshButton);
        Assert.That(Offers(), Is.Not.EqualTo(before));
        Assert.That((Stall.refreshButton.Entity.ActiveSelf, Stall.selectStartItem.soldOut.ActiveSelf), Is.EqualTo((false, false)));
        Assert.That(Data.GetLobby().GetStartItems().GetItems().Select(item => item.GetRow().IsValid()), Is.All.True);

        static int[] Offers() => [.. Data.GetLobby().GetStartItems().GetItems().Select(item => item.GetId())];
    }

    [Test]
    public void Nobody_pays_for_what_lies_in_the_place_already()
    {
        var offers = DrawUntilThereAre(ItemType.Potion, ItemType.Potion, ItemType.ThrowWeapon);
        Lobby.AddItem(ItemIds.Scrap, 1000);
        OpenDoor();
        Buy(slot: 0, offers[0]);
        // The other potion is refused only where a potion lies already; a grenade may go there,
        // and the other potion may go into the next slot.
        Assert.That((CanBuy(slot: 0, offers[1]), CanBuy(slot: 0, offers[2]), CanBuy(slot: 1, offers[1])), Is.EqualTo((false, true, true)));

        // Looks without buying and closes the stall again, so that all three questions meet the
        // same slots.
        bool CanBuy(int slot, int offer)
        {
            OpenStall(slot);
            Choose(offer);
            var canBuy = Stall.costButton.Entity.ActiveSelf;
            Stall.Close();
            return canBuy;
        }
    }

    [Test]
    public void The_stall_opens_with_something_that_can_be_had()
    {
        int[] guns;
        // Draws again until a gun is the very first offer. With the other gun bought, a stall that
        // simply chose the first offer would show one that cannot be had.
        do
            guns = DrawUntilThereAre(ItemType.FixedWeapon, ItemType.FixedWeapon);
        while (guns[0] != 0);
        Lobby.AddItem(ItemIds.Scrap, 10_000);
        OpenDoor();
        Buy(slot: 0, guns[1]);
        OpenStall(1);
        Assert.That(Stall.costButton.Entity.ActiveSelf, "not with the second gun, though it is the first of the offers");
    }

    [Test]
    public void A_run_begins_with_what_the_hero_has_learned_and_put_on_in_this_very_minute()
    {
        const int Armour = 5202, Purse = 6024, Cover = 6025;
        // A run before anything is put on gives the health to compare with.
        Start(1);
        var bare = Data.GetDungeon().GetHero().GetHealth();
        var hero = Data.GetLobby().GetHeroDatas().GetSelected();
        foreach (var (slot, relic) in new[] { Purse, Cover }.Index())
        {
            Items.AddItem(relic, 1);
            hero.GetRelicSlot(slot).Equip(relic);
        }
        Items.AddNewItem(Armour, 0);

        // No step of the game lies between equipping and starting, so the run has to work out its
        // values from the newest data.
        Start(1);
        var run = Data.GetDungeon();
        Assert.That(run.GetHero().GetHealth(), Is.GreaterThan(bare));
        // The shield is a fifth of the health, so 500 health would give 100.
        Assert.That(run.GetHero().GetShield(), Is.EqualTo(run.GetHero().GetHealth() * 0.2f).Within(0.1f));
        Assert.That(run.GetInventory().GetAmount(ItemIds.Gold), Is.EqualTo(100));

        Data.GetRecord().SetRecord(RecordType.SelectedHeroId, 2);   // another hero, because the first one is still in the scene
        Start(1);
        Assert.That(Data.GetDungeon().GetInventory().GetAmount(ItemIds.Gold), Is.Zero, "another hero has no relics yet");
    }

    private static bool IsKey(StartItemDataWrapper offer) => offer.GetRow().ItemId == ItemIds.ChestKey;

    /// <summary>
    /// These are the ids of the start items, not of the items they contain.
    /// </summary>
    private static int[] Slots() => [.. Data.GetLobby().GetStartItems().GetSlots().Select(item => item.GetId())];

    // Plays runs until these kinds of items are offered together. The offers change after each run.
    private int[] DrawUntilThereAre(params ItemType[] wanted)
    {
        while (true)
        {
            Start(1);
            Data.Reward();
            var types = Data.GetLobby().GetStartItems().GetItems().Select(item => Data.Tables.FindItem(item.GetRow().ItemId).ItemType).ToList();
            // Each wanted kind takes the next offer of its kind that no earlier entry has taken.
            // Offers of potion, gun, potion, gun and a wish for gun, gun, potion give 1, 3, 0. A
            // kind that is missing gives -1 and leads to another run.
            var found = wanted.Select((type, i) => types.Index().Where(entry => entry.Item == type)
                .Select(entry => entry.Index).Skip(wanted.Take(i).Count(other => other == type)).FirstOrDefault(-1)).ToArray();
            if (!found.Contains(-1))
                return found;
        }
    }

    /// <summary>
    /// Opens the door twice, because the start items must be hidden until TopDungeon is 1. A second
    /// call in the same test would fail at the check for that.
    /// </summary>
    private void OpenDoor()
    {
        Door.OpenFor(1);
        Assert.That(Door.startItems.ActiveSelf, Is.False, "the first time is new enough without");
        Data.GetRecord().SetRecord(RecordType.TopDungeon, 1);
        Door.OpenFor(1);
        Game.Step(1);
    }

    private void Start(int dungeon) => Lobby.StartDungeonRun(dungeon, Data.Tables.FindDungeon(dungeon).StartStage);

    private void OpenStall(int slot)
    {
        // The place is found by its slot number, not by its position among the children.
        Game.Tap(Door.Entity.GetAllInChildren<UIStartItemSlot>().First(place => place.slot == slot).selectButton);
        Game.Step(0.5);
        Game.Views.FindObject<UITutorial>()?.Close();
    }

    /// <summary>
    /// Does not fail when the offer cannot be bought: without a price button nothing is tapped, and
    /// the stall stays open for the caller to look at or close.
    /// </summary>
    private void Buy(int slot, int offer)
    {
        OpenStall(slot);
        Choose(offer);
        if (Stall.costButton.Entity.ActiveSelf)
            Game.Tap(Stall.costButton);
        Game.Step(0.3);
    }

    /// <summary>
    /// Takes the offer by its position, so the toggles have to stand in the same order as the
    /// offers in the data.
    /// </summary>
    private void Choose(int offer) => Game.Tap(Stall.Entity.GetAllInChildren<UIStartItem>().ElementAt(offer).toggle);
}
