/*
 * Checks that the tables of fighters agree with each other, mostly through shared ids: a hero has
 * the same id in the tables of heroes, items, abilities and fevers. Check reads abilities, fevers
 * and heroes first, because their rules look into each other, and goes on to weapons, wheels,
 * monsters and the treasure pig. Sets of ids or of pairs carry facts from one table into the rules
 * of another.
 */
namespace ContentBuilder.Checks;

/// <summary>Rules for heroes, monsters and weapons.</summary>
internal static class FighterRules
{
    public static void Check(ContentCheck content)
    {
        var abilities = content.Rows<RowAbility>();
        var fevers = content.Rows<RowFeverNew>();
        var heroes = content.Rows<RowHeroNew>().OneFor(row => row.Id).Has<RowItem>(row => row.Id).Sprite(row => row.Illust).Template(row => row.Path)
            .Has<RowAbility>(row => row.Id).Has<RowFeverNew>(row => row.Id);
        // A hero who can be bought but has no price in cash of at least 1 must be sold as a
        // product, so only then does PidCost have to name one.
        heroes.Where(row => row.AbleBuy && row.CashCost < 1).Product(row => row.PidCost);
        fevers.OneFor(row => (row.Id, row.Star)).Has<RowHeroNew>(row => row.Id).Positive(row => row.Star).Has<RowWeaponNew>(row => row.FeverWeaponId).Text(row => row.Desc).Template(row => row.Path);
        // Pairs of id and star for which an ability mentions the fever. A fever with Star 3 needs
        // an ability with the same id and Star 3; one with Star 2 doesn't count.
        var told = abilities.Where(row => row.SecondaryType == StatsSecondaryType.Fever).Select(row => (row.Id, row.Star)).ToHashSet();
        fevers.Each(row => told.Contains((row.Id, row.Star)), "no ability of that star tells of it");
        abilities.Has<RowItem>(row => row.Id).Text(row => row.Name).Text(row => row.Desc);
        var heroIds = heroes.Select(row => row.Id).ToHashSet();
        // Star 0 with a grade passes, and so does a star without a grade. Only a row that lacks
        // both is a fault, and abilities of heroes are exempt.
        abilities.Where(row => !heroIds.Contains(row.Id)) // only weapons use both columns
            .Each(row => row.Star != 0 || row.Grade != ItemGrade.None, "with neither Star nor Grade it would count twice");
        content.Rows<RowStatsSecondary>().OneFor(row => row.SecondaryType).Text(row => row.Name).Each(row => row.MaxValue > row.MinValue, "MaxValue must be above MinValue");
        // The loop follows the enumeration, so a newly added stat is a fault until it gets a row.
        foreach (var stat in Enum.GetValues<StatsSecondaryType>().Where(stat => stat != StatsSecondaryType.None))
            content.Rows<RowStatsSecondary>().Any(row => row.SecondaryType == stat, $"{stat} has no row, so it would always be 0");

        var weapons = content.Rows<RowWeaponNew>().OneFor(row => row.Id)
            .Positive(row => row.RPM).Positive(row => row.Range).Positive(row => row.Accuracy).Positive(row => row.Reload)
            .Template(row => row.Path).Template(row => row.DamagePath);
        // Weapons of this category need a row under their own id in three more tables. Thrown ones
        // only need an item, and other categories, such as weapons of a fever, need none by these
        // rules.
        weapons.Where(row => row.Category is WeaponCategory.Moving).Has<RowItem>(row => row.Id).Has<RowAbility>(row => row.Id).Has<RowEquipmentNew>(row => row.Id);
        weapons.Where(row => row.Category is WeaponCategory.Throw).Has<RowItem>(row => row.Id);
        // Rows with the same Id and Grade make up one wheel, on which an Entity may occur once.
        content.Rows<RowWeaponRoulette>().OneFor(row => (row.Id, row.Grade, row.Entity)).Draws(row => (row.Id, row.Grade), row => row.Chance)
            .Has<RowItemDrop>(row => row.Drop).Each(row => Enum.IsDefined(row.Entity), "Entity is missing");
        // The fallback wheel must cover each grade, since a dungeon without its own wheel has no
        // other source.
        foreach (var grade in Enum.GetValues<ItemGrade>().Where(grade => grade != ItemGrade.None))
            content.Rows<RowWeaponRoulette>().Any(row => row.Id == 99999 && row.Grade == grade, $"the wheel 99999, which serves every other dungeon, has no row of grade {grade}");

        var monsters = content.Rows<RowMonsterNew>();
        // Only the template check skips the giant; the rules below hold for him too.
        monsters.Where(row => !row.Path.EndsWith("/giant", StringComparison.Ordinal)).Template(row => row.Path); // the giant is part of his room
        monsters.OneFor(row => row.Id).Positive(row => row.Health).Positive(row => row.DamageMultiplier).MayHave<RowItemDrop>(row => row.Drop)
            .MayHave<RowWeaponNew>(row => row.WeaponId1).MayHave<RowWeaponNew>(row => row.WeaponId2).MayHave<RowWeaponNew>(row => row.WeaponId3);
        // Monsters with the same template share its texts.
        var named = monsters.Select(row => row).DistinctBy(row => row.Path).Select(row => row.Id).ToHashSet();
        // The set holds the first row of each Path. If monsters 11 and 12 share a template, only
        // MonsterName_11 and MonsterDesc_11 are needed, so changing the order of rows can change
        // which texts are asked for.
        monsters.Where(row => named.Contains(row.Id)).Text(row => $"MonsterName_{row.Id}", "its name").Text(row => $"MonsterDesc_{row.Id}", "what is told of it");
        content.Rows<RowTreasurePig>().OneFor(row => (row.Id, row.Floor)).Has<RowDungeon>(row => row.Id).Template(row => row.Path)
            .Positive(row => row.Health).Positive(row => row.PerDamage).Positive(row => row.Tick)
            .MayHave<RowItemDrop>(row => row.DropPerDamage).MayHave<RowItemDrop>(row => row.DropTick).MayHave<RowItemDrop>(row => row.Drop);
    }
}
