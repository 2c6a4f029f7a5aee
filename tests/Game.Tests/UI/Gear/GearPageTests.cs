/*
 * Drives the gear page of the lobby: a test chooses a tab, taps a thing, presses a button on its
 * info panel, and then checks the inventory, the equipment, the records and what the page shows.
 * OpenPage brings the page up before each test. Tests that tap a thing choose its tab first,
 * because Tap searches the one grid that is active. Red dots, power and other values that follow a
 * change are read after a Game.Step where they need a frame to catch up.
 */
using Engine.Input;
using Engine.UI;
using Game.Fights.Characters.Heroes;
using Game.Play;
using Game.Stats;
using Game.Tests.Play;
using Game.UI.Common;
using Game.UI.Gear;
using Game.UI.Gear.Heroes;
using Game.UI.Gear.Inventory;
using Game.UI.Gear.Merging;
using Game.UI.Gear.Panels;
using Game.UI.Gear.Stats;
using Game.UI.Items;
using Game.UI.Lobby.World;
using Game.UI.Pages;
using Game.UI.Settings;
using Game.UI.Store;

namespace Game.Tests.UI.Gear;

/// <summary>Uses the gear page like a player.</summary>
public sealed class GearPageTests : LobbyTest
{
    /// <summary>
    /// These ids come from the game's tables, and the tests lean on their order. 5101, 5102 and
    /// 5103 are helmets of rising grade, each merged from the one before, and the first two add 10
    /// and 40 to the power.
    /// </summary>
    private const int Colander = 5101;
    private const int MinersHat = 5102;
    private const int CorkGun = 1101;
    private const int AsStrong = 1111;   // comes before the cork gun in the list
    /// <summary>
    /// The hero whom the tests expect to be owned and selected from the start; the comparison
    /// panel, for example, must show him.
    /// </summary>
    private const int Pip = 1;

    /// <summary>
    /// Looked up at each use, because going to the lobby again brings a new page. A reference kept
    /// in a field would still point to the old one.
    /// </summary>
    private UIPageLobbyEquipNew Page => Game.Views.FindPage<UIPageLobbyEquipNew>()!;

    /// <summary>
    /// Reads the current value at each use, so a test that measures a change must keep the earlier
    /// number in a variable.
    /// </summary>
    private int Power => Game.Framework.GetCombatRate()!.CurrentCombatRate;

    /// <summary>
    /// With these two lessons completed, their guidance doesn't step in while a test uses the page.
    /// The test of the first companion takes one of them back with Uncomplete.
    /// </summary>
    protected override void Prepare()
    {
        foreach (var lesson in (int[])[Lesson.Companion, Lesson.WornRelic])
            Data.GetTutorial().Complete(lesson);
        while (Data.GetOperationRank().GetLevel() < 5)
            Data.GetOperationRank().LevelUp();
    }

    [SetUp]
    public void OpenPage()
    {
        Lobby.OpenGearPage();
        // The page doesn't have to be active right after the call, and Tap finds a grid only when
        // it is active in the hierarchy.
        Game.RunUntil(() => Page.Entity.ActiveInHierarchy);
    }

    /// <summary>
    /// The total on the world map counts up to its new value. Leaving after 0.1 s cuts that count
    /// short, and on the way back the text must show the full power, not the number at which it was
    /// interrupted.
    /// </summary>
    [Test]
    public void His_strength_is_true_again_when_the_hall_of_summons_opens_in_the_middle_of_the_count()
    {
        Lobby.OpenWorldMapPage();
        Game.Step(2);
        var shown = Game.Views.FindPage<UIPageLobbyWorld>()!.Entity.GetInChildren<UICombatRateTotal>()!.txtCombatRate;
        AutoPlayer.GrownPlayer.GrowUpTo(20, Game.Framework.GetCombatRate()!);
        Game.Step(0.1);
        Lobby.OpenSummonPage();
        Game.Step(5);
        Lobby.OpenWorldMapPage();
        Game.Step(5);
        Assert.That(shown.Content, Is.EqualTo($"{Power}"));
    }

    [Test]
    public void Only_the_chosen_tab_is_lit_wherever_the_page_begins()
    {
        var before = Page;
        Game.Framework.GotoLobby();
        // Waits for a page other than the old one, since the start tab set next would otherwise
        // land on the page of the previous lobby. It also has to be set before the gear page
        // opens.
        Game.RunUntil(() => Game.Mode is LobbyMode mode && mode.GetCurrentPage() is PageWorldMap && Page != before);
        Page.StartTab = InventoryTabType.Relic;
        Lobby.OpenGearPage();
        Game.RunUntil(() => Page.Entity.ActiveInHierarchy);
        Assert.That(Page.inventoryTabGroup.tabs.Where(tab => tab.fucus.Entity.ActiveSelf).Select(tab => tab.Type), Is.EqualTo(new[] { InventoryTabType.Relic }));
    }

    [Test]
    public void What_is_chosen_is_worn_and_counts()
    {
        Lobby.AddItem(MinersHat, 1);   // the hero puts on this better piece by himself
        Lobby.AddItem(Colander, 1);
        Game.Step(0.1);
        // Both values are taken while the better helmet is worn, so changing to the weaker one
        // must lower the power by 40 - 10 = 30.
        var (helmet, power) = (Worn(EquipCategory.Helmet), Power);
        Assert.That(helmet, Is.EqualTo(MinersHat));

        Page.SetUp(InventoryTabType.Equipment);
        Tap(Colander);
        var panel = Page.ItemInfoTop.panels.OfType<UIItemPanelEquip>().Single();
        Assert.That((panel.Item.GetId(), panel.btnEquip.Entity.ActiveInHierarchy, panel.btnDiff!.Entity.ActiveInHierarchy), Is.EqualTo((Colander, true, true)));
        panel.btnEquip.Click();
        Game.Step(0.1);
        Assert.That((Worn(EquipCategory.Helmet), Page.IsItemInfoOpen), Is.EqualTo((Colander, false)));
        Assert.That(Power, Is.EqualTo(power - 30), "10 instead of 40");

        var companion = WeaponNewQueries.GetWeaponsByCategoryGrade(Data.Tables, WeaponCategory.Moving, ItemGrade.S).First().Id;
        Lobby.AddItem(companion, 1);
        // Adding the companion may already have put it on. Emptying the slot makes sure that the
        // click on the button is what equips it and raises the power.
        Data.GetLobby().GetEquipment().SetEquipped(EquipCategory.MovingWeapon, 0);
        Game.Step(0.1);
        power = Power;
        Page.SetUp(InventoryTabType.MovingWeapon);
        Tap(companion);
        Page.ItemInfoTop.panels.OfType<UIItemPanelMovingWeapon>().Single().btnEquip.Click();
        Game.Step(0.1);
        Assert.That((Worn(EquipCategory.MovingWeapon), Power > power), Is.EqualTo((companion, true)));
    }

    [Test]
    public void Heroes_whom_the_player_has_yet_to_find_can_be_compared_with_his_own()
    {
        const int Miles = 2;
        Page.SetUp(InventoryTabType.Hero);
        Tap(Miles);
        Game.Step(1);
        Game.Views.CloseAllPopups();   // closes the daily gift
        Game.Step(0.5);
        Game.Tap(Page.ItemInfoTop.panels.OfType<UIItemPanelHero>().Single().btnDiff!);
        // The upper panel belongs to the hero who was tapped, the lower one to the player's own
        // hero for comparison.
        Assert.That(Page.ItemInfoBottom.panels.OfType<UIItemPanelHero>().Single().Item.GetId(), Is.EqualTo(Pip));
    }

    /// <summary>
    /// A tap takes away the mark of a new piece at once, but the order of the list must not change
    /// under the player's eyes. Only the next SetUp sorts again, and then the colander, which is
    /// still new, comes before the hat.
    /// </summary>
    [Test]
    public void A_new_piece_keeps_its_place_while_the_player_looks_at_it()
    {
        Lobby.AddItem(MinersHat, 1);
        Lobby.AddItem(Colander, 1);
        Page.SetUp(InventoryTabType.Equipment);
        Tap(MinersHat);
        Game.Step(0.1);
        Assert.That((Items.FindItem(MinersHat).IsNew(), First()), Is.EqualTo((false, MinersHat)));
        Page.SetUp(InventoryTabType.Equipment);
        Assert.That(First(), Is.EqualTo(Colander), "new ones come first when the list opens again");

        // Gives null if the list has no owned cell, so an empty list fails the comparison instead
        // of throwing here.
        int? First() => Page.inventoryGridGroup.grids.OfType<UIInventoryGridEquip>().Single().FindFirstOwnedCell()?.ItemId;
    }

    /// <summary>
    /// The result reads id+level for each piece that remains. Three equal pieces become one of
    /// level 3, five become one of the next id at level 1, and 25 give five of those, which in turn
    /// give one 5103. Of seven, two are left over, too few to raise the level of the new piece.
    /// </summary>
    [TestCase(1, false, ExpectedResult = "5101+1")]
    [TestCase(3, true, ExpectedResult = "5101+3")]
    [TestCase(5, true, ExpectedResult = "5102+1")]
    [TestCase(7, false, ExpectedResult = "5102+1", Description = "the rest counts for the next")]
    [TestCase(25, true, ExpectedResult = "5103+1", Description = "what comes out of it is merged as well")]
    public string Equal_pieces_make_the_next_grade(int count, bool isWorn)
    {
        Lobby.AddItem(Colander, count);
        // The hero puts the helmet on by himself when it is added, so the case without a worn
        // piece has to take it off again.
        if (!isWorn)
            Data.GetLobby().GetEquipment().SetEquipped(EquipCategory.Helmet, 0);
        Page.SetUp(InventoryTabType.Equipment);
        Page.inventoryGridGroup.grids.OfType<UIInventoryGridEquip>().Single().btnLevelUpAll.Click();
        // A single piece has nothing to merge with, so for a count of 1 the result must stay
        // hidden and the record at zero.
        Assert.That(Game.Views.FindObject<UIEquipGradeUpAllResult>()!.Entity.ActiveSelf, Is.EqualTo(count > 1));
        if (isWorn)
            Assert.That(Items.FindItemByUid(Data.GetLobby().GetEquipment().GetEquipped(EquipCategory.Helmet)).IsValid(), "what is worn is never used up");
        Assert.That(Data.GetRecord().GetRecord(RecordType.LevelUpEquip, 0) > 0, Is.EqualTo(count > 1), "quests ask for it");
        var best = Items.GetEquipmentItems().Max(item => item.GetId());
        // The condition covers both tests before the question mark. One colander that was taken
        // off stays off, so 0 is expected; seven of them give a 5102, which is better and is put
        // on although the slot was empty.
        Assert.That(Worn(EquipCategory.Helmet), Is.EqualTo(isWorn || best != Colander ? best : 0), "something better is put on");
        return string.Join(' ', Items.GetEquipmentItems().OrderBy(item => item.GetId()).Select(item => $"{item.GetId()}+{item.GetEquipmentLevel()}"));
    }

    [Test]
    public void Of_hundreds_of_pieces_the_list_shows_those_in_sight()
    {
        Lobby.AddItem(Colander, 300);
        Page.SetUp(InventoryTabType.Equipment);
        var grid = Page.inventoryGridGroup.grids.OfType<UIInventoryGridEquip>().Single();
        var window = grid.inventoryItemPrefab.Entity.GetInParents<ScrollView>()!;
        Game.Step(0.1);
        // Far fewer cells than the 300 pieces may exist, which holds only if the list makes cells
        // for the part in view and not for the whole inventory.
        Assert.That(grid.Entity.GetAllInChildren<UIInventoryItem>().Count(), Is.LessThan(50));
        // Range is the furthest offset, so this scrolls to the very end, where the last piece must
        // now have a cell.
        window.Offset = window.Range;
        Game.Step(0.1);
        Assert.That(InSight(), Does.Contain(Items.GetEquipmentItems().Last().GetUid()));

        grid.btnLevelUpAll.Click();
        Game.Step(1.5);
        // Merging leaves far fewer pieces while the window is still scrolled to the old end. Every
        // remaining piece must come into view, so the offset has to follow the shorter list.
        Assert.That(InSight(), Is.EquivalentTo(Items.GetEquipmentItems().Select(item => item.GetUid())), "it has become short");

        // Counts a cell only if its centre lies inside the viewport, since active cells may also
        // stand beyond the edge. It compares uids because equal pieces share their item id.
        long[] InSight() => [.. grid.Entity.GetAllInChildren<UIInventoryItem>()
            .Where(cell => cell.Entity.ActiveInHierarchy && window.Viewport.ScreenBox.Contains(cell.Entity.Get<Element>()!.ScreenBox.Center)).Select(cell => cell.Uid)];
    }

    /// <summary>
    /// Three pieces become one, so the result holds exactly one cell, as Single requires. A tap on
    /// that cell must close the view just like a tap beside it.
    /// </summary>
    [Test]
    public void A_click_on_what_has_grown_goes_on()
    {
        Lobby.AddItem(Colander, 3);
        Page.SetUp(InventoryTabType.Equipment);
        Page.inventoryGridGroup.grids.OfType<UIInventoryGridEquip>().Single().btnLevelUpAll.Click();
        var result = Game.Views.FindObject<UIEquipGradeUpAllResult>()!;
        Game.Step(1.5);
        Game.Tap(result.Entity.GetAllInChildren<UIInventoryItem>().Single().button);
        Assert.That(result.Entity.ActiveSelf, Is.False);
    }

    [Test]
    public void Every_list_tells_where_such_things_come_from()
    {
        foreach (var grid in Page.inventoryGridGroup.grids)
        {
            Page.SetUp(grid.TabType);
            Game.Step(0.1);
            // Closes whatever the last round or the game itself has opened, so that a popup found
            // below can only come from this grid's button.
            Game.Views.CloseAllPopups();
            grid.btnInfo!.Click();
            Assert.That(Game.Views.HasOpenPopup(), $"{grid.TabType}");
        }
    }

    /// <summary>
    /// The first press may still use up some of the 30 pieces, but it has to stop with more than
    /// one left. From then on nothing can be raised, so two further pieces must remain unused and
    /// the count must be exactly left + 2.
    /// </summary>
    [Test]
    public void Nothing_is_merged_into_what_can_learn_no_more()
    {
        const int LastHelmet = 5105;
        Lobby.AddItem(LastHelmet, 30);
        var merge = Page.inventoryGridGroup.grids.OfType<UIInventoryGridEquip>().Single().btnLevelUpAll;
        Page.SetUp(InventoryTabType.Equipment);
        merge.Click();
        var left = Items.GetEquipmentItems().Count(item => item.GetId() == LastHelmet);
        Lobby.AddItem(LastHelmet, 2);
        merge.Click();
        Assert.That((left is > 1 and < 30, Items.GetEquipmentItems().Count(item => item.GetId() == LastHelmet)), Is.EqualTo((true, left + 2)));
    }

    [Test]
    public void Companions_grow_by_their_copies_as_far_as_they_go()
    {
        var gun = Items.FindItem(CorkGun);
        Data.GetLobby().GetEquipment().SetEquipped(EquipCategory.MovingWeapon, gun.GetUid());
        var cost = Data.Tables.FindLevelUp(LevelUpType.Weapon, ItemGrade.C, 1).Amount;
        // Empties the stack and fills it to one copy below the cost. The single copy added
        // afterwards is then the only thing that turns the answer from false to true.
        gun.SubtractAmount(gun.GetAmount());
        gun.AddAmount(cost - 1);
        Assert.That(UIInventoryItem.CanLevelUpMovingWeapon(CorkGun), Is.False);
        gun.AddAmount(1);
        Page.SetUp(InventoryTabType.MovingWeapon);
        Assert.That(Page.weaponRedDot.ActiveSelf);
        Page.inventoryGridGroup.grids.OfType<UIInventoryGridMovingWeapon>().Single().btnLevelUpAll.Click();
        Game.Step(0.05);
        // The copies matched the cost exactly, so level 2 leaves none, and the red dot goes out
        // because the next level can't be paid.
        Assert.That((gun.GetLevel(), gun.GetAmount(), Page.weaponRedDot.ActiveSelf), Is.EqualTo((2, 0, false)));

        Tap(CorkGun);
        var talent = Page.ItemInfoTop.panels.OfType<UIItemPanelMovingWeapon>().Single().listAbility[0];
        Assert.That(talent.@lock.ActiveSelf, "it has no star yet");
        gun.AddStar();
        // The star was added to the data while the panel was open, so the gun is tapped again to
        // show it anew before the same talent row is read.
        Tap(CorkGun);
        Assert.That(talent.@lock.ActiveSelf, Is.False);

        gun.SetLevel(Data.Tables.FindWeaponNew(CorkGun).MaxLevel);
        // With this many copies at hand, the highest level is left as the reason for the refusal.
        gun.AddAmount(1000);
        Assert.That(UIInventoryItem.CanLevelUpMovingWeapon(CorkGun), Is.False, "it is as good as it gets");
    }

    [Test]
    public void A_star_costs_medals_and_brings_a_talent_and_three_points()
    {
        var cost = Data.Tables.FindStarUpgradeCost(StarType.Hero, 0);
        Set(cost.CostItemId1, cost.Cost1);
        // One medal too few must stop both the question and the upgrade itself. The first kind
        // isn't filled up again afterwards, so the upgrade below would also fail if the refused
        // attempt had taken any of it.
        Set(cost.CostItemId2, cost.Cost2 - 1);
        Assert.That((UIPanelHeroStar.CanStarUp(), Lobby.UpgradeHero(Pip)), Is.EqualTo((false, false)));
        Set(cost.CostItemId2, cost.Cost2);
        Assert.That(UIPanelHeroStar.CanStarUp());

        var popup = Game.Views.FindPopup<UIPopupHeroDetail>()!;
        popup.Open();
        popup.panelHeroStar.upgradeHeroButton.button.Click();
        // The upgrade brings up its result view, which is closed here before the test goes on with
        // the popup below it.
        Game.Views.FindObject<UIUpgradeHeroResult>()!.Close();
        Assert.That((Items.GetAmount(cost.CostItemId1), Items.GetAmount(cost.CostItemId2)), Is.EqualTo((0, 0)));
        // False means unlocked: the first star opens the first of the five talents and leaves the
        // other four shut.
        Assert.That(popup.panelHeroStar.listAbility.Select(talent => talent.@lock.ActiveSelf), Is.EqualTo([false, true, true, true, true]));

        var strengths = popup.panelHeroPrimary;
        var level = strengths.STR.Level;
        strengths.STR.btnUp.Click();
        // One point goes into STR by hand and the automatic setting spends the rest. Some of those
        // may land in STR too, so the check below asks only for more than before.
        strengths.btnAutoSetting.Click();
        Assert.That(strengths.STR.Level, Is.GreaterThan(level));
        Assert.That((UIPanelHeroPrimary.HasFreeStatPoints(), strengths.LUC.btnUp.Entity.ActiveSelf), Is.EqualTo((false, false)));

        // Sets the stars in the data without paying, to free enough points for one press on each
        // of the five strengths. Reload is needed because the panel hasn't been told of the
        // change.
        Data.GetLobby().GetHeroDatas().GetSelected().SetStar(3);
        strengths.Reload();
        foreach (var strength in (UIStatsPrimary[])[strengths.STR, strengths.DEX, strengths.INT, strengths.VIT, strengths.LUC])
        {
            level = strength.Level;
            strength.btnUp.Click();
            // Reading the level of the very strength that was pressed catches a button wired to
            // another one.
            Assert.That(strength.Level, Is.EqualTo(level + 1), $"{strength.Type}");
        }

        Page.SetUp(InventoryTabType.Hero);
        Tap(Pip);
        var panel = Page.ItemInfoTop.panels.OfType<UIItemPanelHero>().Single();
        // The texts are compared by position, so both lists must name the strengths in the same
        // order.
        Assert.That(((Text[])[panel.txtSTR, panel.txtDEX, panel.txtINT, panel.txtVIT, panel.txtLUC]).Select(text => text.Content),
            Is.EqualTo(((UIStatsPrimary[])[strengths.STR, strengths.DEX, strengths.INT, strengths.VIT, strengths.LUC]).Select(strength => strength.txtLevel.Content)), "his card tells the same");
    }

    [Test]
    public void A_hero_comes_once_and_for_his_price()
    {
        var hero = Data.Tables.FindRow<RowHeroNew>(row => row is { AbleBuy: true, CashCost: > 0 });
        // One more than the price, so a remainder of exactly 1 proves that the full price was
        // taken and nothing beyond it.
        Set(ItemIds.Cash, hero.CashCost + 1);
        Page.SetUp(InventoryTabType.Hero);
        Tap(hero.Id);
        var panel = Page.ItemInfoTop.panels.OfType<UIItemPanelHero>().Single();
        panel.btnBuyCash.button.Click();
        Assert.That((Items.HasHero(hero.Id), Items.GetAmount(ItemIds.Cash), panel.btnBuyCash.Entity.ActiveInHierarchy), Is.EqualTo((true, 1, false)));
        // Two heroes: the one from the start and the one just bought.
        Assert.That(Data.GetRecord().GetRecord(RecordType.HeroCount, 0), Is.EqualTo(2), "quests ask for it");
    }

    [Test]
    public void Runes_become_better_ones_at_one_press()
    {
        const int Strength = 10103;
        Items.AddItem(Strength, 4);
        Page.SetUp(InventoryTabType.Rune);
        Page.inventoryGridGroup.grids.OfType<UIInventoryGridRune>().Single().btnLevelUpAll.Click();
        // Three runes make one of the next id, so of four one stays: 4 - 3 = 1.
        Assert.That((Items.GetAmount(Strength), Items.GetAmount(Strength + 1)), Is.EqualTo((1, 1)));
    }

    /// <summary>
    /// There is no Game.Step between SetUp and the check, so the icon has to be there as soon as
    /// the tab is set up. The colander is worn because the hero puts it on when it is added.
    /// </summary>
    [Test]
    public void Runes_show_the_armour_that_they_are_set_into_at_the_first_look()
    {
        Lobby.AddItem(Colander, 1);
        Page.SetUp(InventoryTabType.Rune);
        Assert.That(Page.heroRuneSlots.helmetSlot.equipIcon.Entity.ActiveInHierarchy);
    }

    /// <summary>
    /// The button on the panel doesn't set the rune yet; it leads to a choice of slots, and the
    /// slot pressed there takes it. The helmet has to be worn for this, which adding the colander
    /// sees to.
    /// </summary>
    [Test]
    public void A_rune_goes_into_the_armour_that_the_player_chooses()
    {
        const int Strength = 10104;
        var hero = Data.GetLobby().GetHeroDatas().GetHero(Pip);
        var before = hero.GetPrimary(StatsPrimaryType.STR);
        Lobby.AddItem(Colander, 1);
        Items.AddItem(Strength, 1);
        Page.SetUp(InventoryTabType.Rune);
        Tap(Strength);
        Page.ItemInfoTop.panels.OfType<UIItemPanelRune>().Single().btnEquip.Click();
        Page.runeSelectMode.slots.Single(slot => slot.equipCategory == EquipCategory.Helmet).selectButton.Click();
        // The only copy now sits in the helmet, so no free one may be left over.
        Assert.That((Data.GetLobby().GetEquipment().GetRune(EquipCategory.Helmet), Data.GetLobby().HasFreeRune(Strength)), Is.EqualTo((Strength, false)));
        Assert.That(hero.GetPrimary(StatsPrimaryType.STR) - before, Is.EqualTo(Data.Tables.FindRune(Strength).PrimaryValue));
    }

    [Test]
    public void A_relic_goes_into_the_slot_that_the_player_chooses()
    {
        Lobby.AddItem(6001, 1);
        Page.SetUp(InventoryTabType.Relic);
        Assert.That(Page.relicEquipRedDot.ActiveSelf);
        Tap(6001);
        Page.ItemInfoTop.panels.OfType<UIItemPanelRelic>().Single().btnEquip.Click();
        Assert.That(Page.relicSelectMode.slots.Count(slot => slot.Entity.ActiveSelf), Is.EqualTo(2), "the others cost gems");
        // Presses the second slot although the first is empty too, to show that the player's
        // choice counts and not the first free place.
        Page.relicSelectMode.slots[1].selectButton.Click();
        Game.Step(0.05);
        Assert.That((Page.relicSelectMode.Entity.ActiveSelf, Relic(0), Relic(1), Page.relicEquipRedDot.ActiveSelf), Is.EqualTo((false, 0, 6001, false)));

        Lobby.AddItem(6002, 1);
        // Fills the other open slot directly in the data. With both taken, the dot must stay dark.
        Data.GetLobby().GetHeroDatas().GetHero(Pip).GetRelicSlot(0).Equip(6002);
        Game.Step(1);
        Assert.That(Page.relicEquipRedDot.ActiveSelf, Is.False);
        Lobby.AddItem(ItemIds.Cash, 100_000);
        // A third relic without a place; it is what lights the dot once the new slot is open.
        Lobby.AddItem(6003, 1);
        // The price is asked for without a slot number, so it has to be noted while the slot at
        // index 2 is still the one for sale.
        var (gems, price) = (Items.GetAmount(ItemIds.Cash), Data.GetLobby().GetHeroDatas().GetRelicSlotPrice());
        Page.heroRelicSlots.slots[2].btnBuy.Click();
        Game.Views.FindPopup<UIPopupCost>()!.button_ok.button.Click();
        Game.Step(0.05);
        Assert.That(gems - Items.GetAmount(ItemIds.Cash), Is.EqualTo(price).And.Positive);
        Assert.That((Data.GetLobby().GetHeroDatas().IsRelicSlotOpen(2), Page.relicEquipRedDot.ActiveSelf), Is.EqualTo((true, true)), "there is room for one more");

        static int Relic(int slot) => Data.GetLobby().GetHeroDatas().GetHero(Pip).GetRelicSlot(slot).GetId();
    }

    /// <summary>
    /// The lesson takes off the companion that is worn, so that the player can put one on. If he
    /// follows, the lesson is completed; if he leaves the page, the gun must come back and the
    /// lesson stays open.
    /// </summary>
    [TestCase(true)]
    [TestCase(false, Description = "he goes away instead")]
    public void A_new_player_is_led_to_his_first_companion(bool follows)
    {
        var equipment = Data.GetLobby().GetEquipment();
        equipment.SetEquipped(EquipCategory.MovingWeapon, Items.FindItem(CorkGun).GetUid());
        // An equally strong companion that stands earlier in the list. It makes the check for the
        // cork gun meaningful, since taking simply the first one would give the wrong weapon.
        Lobby.AddItem(AsStrong, 1);
        Data.GetTutorial().Uncomplete(Lesson.Companion);
        var blocking = Game.Views.FindObject<UIBlocking>()!;
        BeginLesson();
        Assert.That(Worn(EquipCategory.MovingWeapon), Is.EqualTo(0), "there is something to put on");
        if (follows)
        {
            Tap(CorkGun);
            Assert.That(blocking.hand.ActiveInHierarchy, "now it points at the button");
            Page.ItemInfoTop.panels.OfType<UIItemPanelMovingWeapon>().Single().btnEquip.Click();
        }
        else
        {
            blocking.Close();   // as if something had interrupted the animation
            // The lesson now starts a second time with an empty slot. Leaving must still bring
            // back the gun that was worn before the first start, not the emptiness found at the
            // second.
            BeginLesson();
            Lobby.OpenWorldMapPage();
            Game.RunUntil(() => !Page.Entity.ActiveSelf);
        }
        Assert.That((Worn(EquipCategory.MovingWeapon), Data.GetTutorial().IsCompleted(Lesson.Companion)), Is.EqualTo((CorkGun, follows)));

        void BeginLesson()
        {
            Page.SetUp(InventoryTabType.MovingWeapon);
            // Taps a fixed spot until the pointing hand appears, to get past whatever is shown
            // before it. The hand is checked before each tap, so no tap follows once it is there.
            Game.RunUntil(() =>
            {
                if (!blocking.hand.ActiveInHierarchy)
                    Game.Runtime.Input.Tap(new System.Numerics.Vector2(Game.Runtime.Screen.Width / 2, 40));
                return blocking.hand.ActiveInHierarchy;
            });
        }
    }

    [Test]
    public void Escape_closes_what_lies_on_top_and_nothing_else()
    {
        Lobby.AddItem(Colander, 1);
        Page.SetUp(InventoryTabType.Equipment);
        Tap(Colander);
        var (details, star) = (Game.Views.FindPopup<UIPopupHeroDetail>()!, Game.Views.FindObject<UIUpgradeHeroResult>()!);
        Game.Step(1);
        Game.Views.CloseAllPopups();   // closes the daily gift
        // The parts of a tuple are evaluated from left to right, so the panel is read before and
        // after the key. The null says that closing it opened no popup, such as the settings.
        Assert.That((Page.IsItemInfoOpen, Escape(), Page.IsItemInfoOpen), Is.EqualTo((true, (UIPopup?)null, false)));
        details.Open();
        star.Open();
        // The star view opened last and lies on top. The first press may close only that, so the
        // details must still be the top popup.
        Assert.That((Escape(), star.Entity.ActiveSelf), Is.EqualTo(((UIPopup?)details, false)));
        Assert.That(Escape(), Is.Null);
        Assert.That(Escape(), Is.InstanceOf<UIPopupSetting>(), "nothing is left to close");

        // Holds the key down for one step and releases it in another, so that each call counts as
        // a press of its own. Returns the popup that is on top afterwards, or null.
        UIPopup? Escape()
        {
            Game.Step(0.5);   // until the panel has sprung up
            Game.Runtime.Input.Keys.Set(Key.Escape, true);
            Game.Step(0.1);
            Game.Runtime.Input.Keys.Set(Key.Escape, false);
            Game.Step(0.1);
            return Game.Views.GetTopPopup();
        }
    }

    [Test]
    public void The_list_stays_with_its_tab_whatever_is_changed_meanwhile()
    {
        Page.SetUp(InventoryTabType.Equipment);
        // A weapon changes the inventory while the list of another kind is open; the refresh that
        // follows must not bring up the weapon's own grid.
        Lobby.AddItem(CorkGun, 1);
        Game.Step(0.1);
        Assert.That(Page.inventoryGridGroup.grids.Where(grid => grid.Entity.ActiveSelf).Select(grid => grid.TabType), Is.EqualTo(new[] { InventoryTabType.Equipment }));
    }

    [Test]
    public void A_panel_tells_about_the_very_thing_that_was_tapped()
    {
        const int LionHelmet = 5104;
        const int Chili = 6001;
        // Gives the helmet the experience of level 3, so that the owned one can be told apart from
        // the +1 of the shop.
        Items.AddNewItem(LionHelmet, EquipmentLevelUpQueries.GetExpOfLevel(Data.Tables, EquipmentLevelUpCategory.Equipment, ItemGrade.S, 3));
        Lobby.AddItem(Chili, 1);
        Items.FindItem(Chili).SetLevel(5);
        Game.Step(1);
        Game.Views.CloseAllPopups();   // closes the daily gift
        // The same two panels are filled again and again below, so each check also shows that
        // nothing of the previous thing has stayed behind.
        var (helmet, relic) = (Game.Views.FindPopup<UIPopupEquipment>()!.itemPanel, Game.Views.FindPopup<UIPopupRelicNew>()!.itemPanel);

        Page.ShowItemInfo(LionHelmet);
        Assert.That(Helmet(), Is.EqualTo(("+1", "220", "220", false)), "a new one in the shop");
        Page.ShowItemInfo(Items.FindItem(LionHelmet));
        Assert.That(Helmet(), Is.EqualTo(("+3", "290", "280", true)), "the worn one");
        Page.ShowItemInfo(ItemDataWrapper.Describe(LionHelmet, 4));
        // Each level adds 35 to the stat and 30 to the combat rate: 220 + 3 × 35 = 325 and 220 + 3
        // × 30 = 310.
        Assert.That(Helmet(), Is.EqualTo(("+4", "325", "310", false)), "that of a rival");

        Page.ShowItemInfo(Chili);
        Assert.That(Relic(), Is.EqualTo(("Lv 5", "18%", true)), "his own");
        Page.ShowItemInfo(ItemDataWrapper.Describe(Chili, 4));
        Assert.That(Relic(), Is.EqualTo(("Lv 4", "16%", false)), "that of a rival");

        (string, string, string, bool) Helmet() =>
            (helmet.item.txtLevel.Content, helmet.txtEnforceStat.Content, helmet.txtCombat.Content, helmet.goEquip.ActiveSelf);

        (string, string, bool) Relic() =>
            (relic.item.txtLevel.Content, relic.txtMainStat.Content.Split('+')[^1], relic.btnLevelUp.Entity.ActiveSelf);
    }

    [Test]
    public void What_is_told_about_a_thing_speaks_the_language_that_the_player_has_just_chosen()
    {
        Lobby.AddItem(Colander, 1);
        Page.SetUp(InventoryTabType.Equipment);
        Tap(Colander);
        var panel = Page.ItemInfoTop.panels.OfType<UIItemPanelEquip>().Single();
        var before = panel.txtMainStat.Content;
        RowText.SetLanguage(Language.KR);
        // Nothing is tapped or stepped after the change of language, so the open panel has to
        // renew its text by itself.
        Assert.That(panel.txtMainStat.Content, Is.Not.EqualTo(before));
    }

    [Test]
    public void Strengths_promise_what_they_give()
    {
        var (promise, numbers) = (Game.Views.FindPopup<UIPopupStatsPrimaryInfo>()!, Game.Views.FindPopup<UIPopupStatsSecondaryInfo>()!);
        promise.Open();
        numbers.Open();
        var speed = RowText.GetText(Data.Tables.FindRow<RowStatsSecondary>(row => row.SecondaryType == StatsSecondaryType.MoveSpeed).Name);
        // The row is found by the name it displays, so the text looked up above must be in the
        // language in which the popup was filled.
        var promised = promise.Entity.GetAllInChildren<UIStatsPrimaryBonusDiffInfo>().First(row => row.txtName.Content == speed);
        Assert.That(promised.now.txtBonus.Content, Is.EqualTo(numbers.txtMoveSpeedUp.Content));
        Data.GetLobby().GetHeroDatas().GetHero(Pip).AddDEX();
        // Only the popup with the numbers is filled again. The other one isn't set up anew by the
        // test, so what it promised for one more point of DEX is compared with what that point
        // really gave.
        numbers.SetUp();
        Assert.That(promised.next.txtBonus.Content, Is.EqualTo(numbers.txtMoveSpeedUp.Content));
        Assert.That(numbers.txtEvadeChanceUp.Content, Is.EqualTo("5%"), "without any gear");
    }

    [Test]
    public void The_picture_ends_with_the_last_hero_asked_for()
    {
        Game.Views.CloseAllPopups();   // some popups show heroes as well
        var painter = Game.Runtime.Scenes.Find<ARenderTexture>()!;
        // Asks for three heroes without a step in between, so the later requests arrive before the
        // first picture can be finished.
        foreach (var hero in (int[])[2, 3, 4])
            painter.Request(hero, showWeapon: true);
        Game.RunUntil(() => painter.FindPicture(4) != null);
        // Gives a late picture of hero 2 or 3 the time to turn up, which would make the check
        // below fail.
        Game.Step(1);
        Assert.That((painter.FindPicture(2), painter.FindPicture(3), painter.FindPicture(4) != null), Is.EqualTo(((object?)null, (object?)null, true)));
        Assert.That(painter.cameraRT.Enabled, "the page looks at it");
        Lobby.OpenWorldMapPage();
        Game.RunUntil(() => !Page.Entity.ActiveSelf);
        Assert.That(painter.cameraRT.Enabled, Is.False, "nobody looks any more");
    }

    [Test]
    public void A_relic_grows_where_it_is_looked_at()
    {
        const int Relic = 6001;
        Lobby.AddItem(Relic, 1);
        var cost = Data.Tables.FindLevelUp(LevelUpType.Relic, Data.Tables.FindItem(Relic).ItemGrade, 1);
        // Exactly enough copies but one plan too few, so the missing plan alone must hold the
        // level at 1.
        Set(Relic, cost.Amount);
        Set(cost.CostItemId, cost.Cost - 1);
        Data.GetLobby().GetHeroDatas().GetHero(Pip).GetRelicSlot(0).Equip(Relic);
        Page.SetUp(InventoryTabType.Relic);
        // Opens the relic from its slot first and then from the list, so that both panels show the
        // same relic and can be compared after it has grown.
        Page.heroRelicSlots.slots[0].item.button.Click();
        Tap(Relic);
        var panel = Page.ItemInfoTop.panels.OfType<UIItemPanelRelic>().Single();
        panel.btnLevelUp.button.Click();
        Assert.That(panel.Item.GetLevel(), Is.EqualTo(1), "a plan is missing");

        Set(cost.CostItemId, cost.Cost);
        Set(ItemIds.Scrap, 10_000);
        Data.GetLobby().GetEquipment().SetEquipped(EquipCategory.MovingWeapon, Items.FindItem(CorkGun).GetUid());
        Game.Step(1);
        Assert.That((Page.relicEquipRedDot.ActiveSelf, Page.weaponUpgradeRedDot.ActiveSelf), Is.EqualTo((true, true)), "the same plans would do for the companion");
        var effect = panel.txtMainStat.Content;
        panel.btnLevelUp.button.Click();
        Game.Step(0.05);
        // The relic has used up the plans on which the companion's dot depended, so that dot must
        // go out although nothing was done to the companion.
        Assert.That((Page.weaponUpgradeRedDot.ActiveSelf, panel.levelUpEffect.ActiveSelf), Is.EqualTo((false, true)));
        Assert.That((panel.Item.GetLevel(), Items.GetAmount(Relic), Items.GetAmount(cost.CostItemId)), Is.EqualTo((2, 0, 0)));
        Assert.That((panel.Entity.ActiveInHierarchy, panel.txtMainStat.Content != effect), Is.EqualTo((true, true)));
        Assert.That(Page.ItemInfoBottom.panels.OfType<UIItemPanelRelic>().Single().txtMainStat.Content, Is.EqualTo(panel.txtMainStat.Content), "the slot tells the same");

        Game.Views.CloseAllPopups();
        // Neither copies nor plans are left now. Popups were closed just before, so any that is
        // open after this press would be an offer of plans.
        panel.btnLevelUp.button.Click();
        Assert.That(Game.Views.HasOpenPopup(), Is.False, "nobody sells him plans while he has no copies either");
    }

    /// <summary>
    /// The equipment stores uids, so the item id has to be looked up in the inventory. Tests rely
    /// on 0 for an empty slot.
    /// </summary>
    private static int Worn(EquipCategory category) =>
        Items.FindItemByUid(Data.GetLobby().GetEquipment().GetEquipped(category)).GetId();

    /// <summary>
    /// Clears the stack before filling it, so the amount ends up exact whatever the player held
    /// before.
    /// </summary>
    private static void Set(int itemId, int amount)
    {
        Items.RemoveItem(itemId, Items.GetAmount(itemId));
        Items.AddItem(itemId, amount);
    }

    /// <summary>
    /// Clicks the button of the cell directly. Single throws unless exactly one grid is active, and
    /// a thing without a cell in it ends in a null reference, so the right tab must be open first.
    /// </summary>
    private void Tap(int itemId) => Page.inventoryGridGroup.grids.Single(grid => grid.Entity.ActiveInHierarchy).FindCell(itemId)!.button.Click();
}
