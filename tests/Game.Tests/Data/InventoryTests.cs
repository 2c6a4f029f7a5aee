/*
 * Checks what a new player owns and wears: equipment, weapons, runes, hero points and relic slots.
 * Pieces enter through the inventory, which can put them on by itself, and the tests then read the
 * effect from the lobby's equipment or heroes. A worn piece is known by its uid, while the item id
 * names its kind, so two pieces of one kind can be told apart. Totals that may have other sources
 * are compared before and after a change, and counted stocks are tested at their limits.
 */
namespace Game.Tests.Data;

public sealed class InventoryTests : NewPlayerTests
{
    // The helmets 5101, 5102, … have one grade more each.
    [TestCase(5101, 0, 5102, 0, true, Description = "a higher grade")]
    [TestCase(5102, 0, 5101, 9, false, Description = "a lower one")]
    [TestCase(5101, 0, 5101, 1, true, Description = "the same with more experience")]
    [TestCase(5101, 1, 5101, 1, false, Description = "no better")]
    public void A_better_piece_puts_itself_on(int worn, int wornExp, int found, int foundExp, bool changes)
    {
        Inventory.AddNewItem(worn, wornExp);
        var first = Lobby.GetEquipment().GetEquipped(EquipCategory.Helmet);
        Assert.That(first, Is.Positive, "an empty slot takes what comes");
        Inventory.AddNewItem(found, foundExp);
        // The uids are compared, not the item ids. In the last two cases both helmets are 5101,
        // and only the uid shows whether the one with more experience has taken the slot.
        Assert.That(Lobby.GetEquipment().GetEquipped(EquipCategory.Helmet) != first, Is.EqualTo(changes));
        // The book lists the found piece whether or not it was put on.
        Assert.That(Save.GetCollectionBook().FindItem(found).IsValid());
    }

    [Test]
    public void Bonuses_for_bows_can_be_read_without_a_bow()
    {
        // Without a bow of his own the player still gets an item whose id leads to a bow in the
        // tables, so a reader needs no special case. IsMine tells it from a real one.
        var bow = Inventory.FindBestWeapon(WeaponCategory.Fixed, WeaponSubCategory.Bow);
        Assert.That((bow.IsMine(), Save.Tables.FindWeaponNew(bow.GetId()).SubCategory), Is.EqualTo((false, WeaponSubCategory.Bow)));
    }

    [Test]
    public void Who_owns_as_much_as_can_be_counted_does_not_suddenly_owe_it()
    {
        // An unchecked int would wrap here: 2147483647 + 1000 becomes -2147482649, a debt. All
        // three counters have to stop at the maximum.
        Inventory.AddItem(ItemIds.Cash, int.MaxValue);
        Inventory.AddItem(ItemIds.Cash, 1000);
        Lobby.GetActionPointData().AddActionPoint(int.MaxValue);
        Lobby.GetActionPointData().AddActionPoint(1000);
        Save.GetRecord().SetRecord(RecordType.KillMonster, int.MaxValue);
        Save.GetRecord().AddRecord(RecordType.KillMonster, 1);
        Assert.That(
            (Inventory.GetAmount(ItemIds.Cash), Lobby.GetActionPointData().HasActionPoint(20), Save.GetRecord().GetRecord(RecordType.KillMonster, 0)),
            Is.EqualTo((int.MaxValue, true, int.MaxValue)));
    }

    [Test]
    public void New_pieces_are_shown_first_until_the_player_has_seen_one_of_their_kind()
    {
        foreach (var id in (int[])[5103, 5201, 5102])
            Inventory.AddNewItem(id, 0);
        // Once one 5103 has been seen, its kind goes behind the new ones, which are expected as
        // 5102 and 5201 although they were added the other way round. Another 5103 does not count
        // as new, so two remain.
        Inventory.GetEquipmentItems().First(item => item.GetId() == 5103).SetNew(false);
        Assert.That(Inventory.GetEquipmentItems().Select(item => item.GetId()), Is.EqualTo(new[] { 5102, 5201, 5103 }));
        Inventory.AddNewItem(5103, 0);
        Assert.That(Inventory.GetEquipmentItems().Count(item => item.IsNew()), Is.EqualTo(2));
    }

    [Test]
    public void A_worn_piece_that_is_gone_leaves_its_slot_empty_and_the_slot_can_be_filled_again()
    {
        var equipment = Lobby.GetEquipment();
        Inventory.AddNewItem(5101, 0);
        Inventory.AddNewItem(5201, 0);
        Assert.That(equipment.CanImprove(EquipCategory.Helmet), Is.False, "no copy to spare");
        // The worn helmet needs spare copies of its own kind to rise. After the 5105 has taken its
        // place at the highest level, the many 5101 no longer help.
        for (var i = 0; i < 20; i++)
            Inventory.AddNewItem(5101, 0);
        Assert.That(equipment.CanImprove(EquipCategory.Helmet), "copies for another level");
        Inventory.AddNewItem(5105, exp: 27_000);   // a helmet of the highest level, which is put on at once
        Assert.That(equipment.CanImprove(EquipCategory.Helmet), Is.False);

        // Removing the piece leaves its uid in the slot until ClearInvalidSlots is called. The
        // piece from 5201 stays on, so one uid remains.
        Inventory.RemoveItemByUid(equipment.GetEquipped(EquipCategory.Helmet));
        equipment.ClearInvalidSlots();
        Assert.That(equipment.GetEquipped(EquipCategory.Helmet), Is.Zero);
        Assert.That(equipment.GetEquippedUids().Count(), Is.EqualTo(1));
        // An empty slot counts as improvable as long as a fitting piece is in the bag.
        Assert.That(equipment.CanImprove(EquipCategory.Helmet), "a piece lies in the bag");
    }

    [Test]
    public void Spending_more_than_is_held_leaves_nothing_and_keeps_the_entry()
    {
        Inventory.AddItem(9901, 5);
        // Taking far more than the 5 held stops at 0 and does not go negative. The entry stays
        // valid but no longer counts as owned.
        Inventory.RemoveItem(9901, int.MaxValue);
        Assert.That((Inventory.GetAmount(9901), Inventory.FindItem(9901).IsValid(), Inventory.FindItem(9901).IsOwned()), Is.EqualTo((0, true, false)));
    }

    [Test]
    public void Runes_in_slots_are_not_free()
    {
        // The rune must have VIT as its primary stat, because the sum over the slots is checked
        // for that stat below.
        var rune = Save.Tables.GetRows<RowRune>().First(row => row is { RuneType: RuneType.Rune, PrimaryType: StatsPrimaryType.VIT });
        Inventory.AddItem(rune.Id, 3);
        Lobby.GetEquipment().SetRune(EquipCategory.Helmet, rune.Id);
        Lobby.GetEquipment().SetRune(EquipCategory.Shoes, rune.Id);
        // Three are held and two sit in slots, which leaves one. The same rune in two slots counts
        // twice in the stat.
        Assert.That(Lobby.GetFreeRuneAmount(rune.Id), Is.EqualTo(1));
        Assert.That(Lobby.GetEquipment().GetRunePrimaryStat(StatsPrimaryType.VIT), Is.EqualTo(2 * rune.PrimaryValue));
        // One rune is now held for two occupied slots. The difference of -1 must read as none
        // free.
        Inventory.RemoveItem(rune.Id, 2);
        Assert.That(Lobby.HasFreeRune(rune.Id), Is.False);
    }

    [Test]
    public void Stars_of_a_hero_bring_points_that_are_placed_as_recommended_and_can_be_taken_back()
    {
        var hero = Lobby.GetHeroDatas().GetHero(1);
        // The totals are noted before the stars are set, because only their growth belongs to this
        // hero. Positive also rules out a table row of zeros, with which the comparison would
        // prove nothing.
        var (row, damageUp, healthUp) = (Save.Tables.FindHeroNew(1), Inventory.GetTotalDamageUp(), Inventory.GetTotalHealthUp());
        hero.SetStar(3);
        Assert.That(Inventory.GetTotalDamageUp() - damageUp, Is.EqualTo(3 * row.TotalDamageUpPerStar).Within(0.0001).And.Positive);
        Assert.That(Inventory.GetTotalHealthUp() - healthUp, Is.EqualTo(3 * row.TotalHealthUpPerStar).Within(0.0001).And.Positive);
        // One point is placed by hand and the rest automatically. The hand-placed one is part of
        // the 9 that three stars bring, and resetting makes all 9 free again.
        hero.AddLUC();
        hero.AutoAssignPrimaryPoints();
        Assert.That((hero.GetAddedPrimaryPoint(), hero.HasFreePrimaryPoint()), Is.EqualTo((9, false)));
        hero.ResetPrimaryPoints();
        Assert.That(Lobby.GetHeroDatas().GetHero(1).GetFreePrimaryPoint(), Is.EqualTo(9));
    }

    [Test]
    public void A_relic_slot_opens_for_all_heroes()
    {
        var heroes = Lobby.GetHeroDatas();
        // The counts are taken from hero 2 and compared with hero 1 afterwards, so the opening has
        // to work across heroes. Two calls raise both counts by just one.
        var (open, bought) = (heroes.GetHero(2).GetOpenRelicSlots().Count(), heroes.CountBoughtRelicSlots());
        heroes.OpenRelicSlot(4);
        heroes.OpenRelicSlot(7);
        Assert.That((heroes.GetHero(1).GetOpenRelicSlots().Count(), heroes.CountBoughtRelicSlots()), Is.EqualTo((open + 1, bought + 1)));
        // Opening is shared, but what lies in a slot belongs to one hero.
        heroes.GetHero(1).GetRelicSlot(4).Equip(77);
        Assert.That((heroes.GetHero(1).IsRelicEquipped(77), heroes.GetHero(2).IsRelicEquipped(77)), Is.EqualTo((true, false)));
    }
}
