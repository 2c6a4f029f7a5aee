using static Game.Tables.Items.ItemGrade;
using static Game.Tables.Summons.SummonIds;

namespace Balance.Tables;

/// <summary>The summons: 1 for guns, 2 relics, 3 parcels, 4 golden parcels, 5 heroes and the best guns.</summary>
internal static class SummonTables
{
    private const int GunLevels = 10;
    private const int GunExp = 250;
    private const int ParcelCycle = 10;
    private const int GoldenCycle = 5;

    public static IEnumerable<RowSummon> Summons()
    {
        for (var level = 1; level <= GunLevels; level++)
        {
            foreach (var row in GunPulls(level).Select((pull, i) => Row(Guns, i + 1, pull.Chance, pull.Name) with { Level = level, Exp = 1, SummonMin = 6, SummonMax = 10 }))
                yield return row;
        }
        yield return Row(Relics, 1, 1, "None");
        for (var level = 1; level < ParcelCycle; level++)
        {
            yield return Row(Parcels, 1, 80, "SummonName_Armour_C") with { Level = level, SummonMin = 3, SummonMax = 3 };
            yield return Row(Parcels, 2, 20, "SummonName_Armour_B") with { Level = level, SummonMin = 3, SummonMax = 3 };
        }
        yield return Row(Parcels, 3, 1, "SummonName_Armour_A") with { Level = ParcelCycle };
        for (var level = 1; level < GoldenCycle; level++)
        {
            yield return Row(GoldenParcels, 1, 30, "SummonName_Armour_B") with { Level = level };
            yield return Row(GoldenParcels, 2, 70, "SummonName_Armour_A") with { Level = level };
        }
        yield return Row(GoldenParcels, 3, 1, "SummonName_Armour_S") with { Level = GoldenCycle };
        yield return Row(Elite, 1, 60, "SummonName_Hero");
        yield return Row(Elite, 2, 25, "SummonName_Gun_S");
        yield return Row(Elite, 3, 5, "SummonName_Gun_SS");
        yield return Row(Elite, 4, 10, "SummonName_Companion_S");
    }

    public static IEnumerable<RowSummonLevel> Levels()
    {
        var levels = (int summon, int count, int exp, int item, int cost) => Enumerable.Range(1, count).Select(level => new RowSummonLevel
        {
            Id = summon,
            Level = level,
            Exp = level < count ? exp : 0,
            NextLevel = level < count ? level + 1 : 0,
            CostItemId = item,
            Cost = cost,
        });
        return
        [
            .. levels(Guns, GunLevels, GunExp, GunTicket, 3),
            .. levels(Relics, 1, 0, CrystalKey, 1),
            .. levels(Parcels, ParcelCycle, 1, Parcel, 1),
            .. levels(GoldenParcels, GoldenCycle, 1, GoldenParcel, 1),
            .. levels(Elite, 1, 0, HeroCard, 15),
        ];
    }

    public static IEnumerable<DropGroup> Drops() =>
    [
        Group(Guns, 1).Draw(CompanionsOf(C)),
        Group(Guns, 2).Draw(CompanionsOf(B)),
        Group(Guns, 3).Draw(CompanionsOf(A)),
        Group(Guns, 4).Draw(CompanionsOf(S)),
        Group(Guns, 5).Draw(CompanionsOf(SS)),
        Group(Guns, 6).Draw(GunsOf(S)).Must(Plans, 50), // so that a second copy of a gun is worth something
        Group(Guns, 7).Draw(GunsOf(SS)).Must(Plans, 50),
        Group(Guns, 8).Draw(Heroes()),
        Group(Guns, 9).Must(Plans, 5),
        Group(Guns, 10).Must(Scrap, 50),
        Group(Relics, 1).Draw(Relic.All.Select(relic => (relic.Grade.Pick(32, 23, 16, 10, 8), relic.Id, 1))),
        Group(Parcels, 1).Draw(Pieces(C, 1)),
        Group(Parcels, 2).Draw(Pieces(B, 1)),
        Group(Parcels, 3).Draw(Plain()).Draw(Plain()).Draw(Plain()).Draw(Pieces(A, 1)),
        Group(GoldenParcels, 1).Draw(Pieces(B, 1)),
        Group(GoldenParcels, 2).Draw(Pieces(A, 1)),
        Group(GoldenParcels, 3).Draw([.. Pieces(B, 30), .. Pieces(A, 70)]).Draw(Pieces(S, 1)),
        Group(Elite, 1).Draw(Heroes()),
        Group(Elite, 2).Draw(GunsOf(S)).Must(Plans, 50),
        Group(Elite, 3).Draw(GunsOf(SS)).Must(Plans, 50),
        Group(Elite, 4).Draw(CompanionsOf(S)),
    ];

    /// <summary>The chances of the gun summon, in ten thousandths.</summary>
    private static (int Chance, string Name)[] GunPulls(int level)
    {
        var n = level - 1;
        (int Chance, string Name)[] pulls =
        [
            (4300 - 200 * n, "SummonName_Companion_C"),
            (2300, "SummonName_Companion_B"),
            (600 + 80 * n, "SummonName_Companion_A"),
            (60 + 15 * n, "SummonName_Companion_S"),
            (2 + 3 * n, "SummonName_Companion_SS"),
            (50 + 10 * n, "SummonName_Gun_S"),
            (2 + 3 * n, "SummonName_Gun_SS"),
            (40 + 5 * n, "SummonName_Hero"),
            (1000, "SummonName_Plans"),
        ];
        return [.. pulls, (10000 - pulls.Sum(pull => pull.Chance), "SummonName_Scrap")];
    }

    private static RowSummon Row(int summon, int row, int chance, string name) => new()
    {
        Id = summon,
        Level = 1,
        Chance = chance,
        DropId = DropId(summon, row),
        SummonMin = 1,
        SummonMax = 1,
        Name = name,
    };

    private static int DropId(int summon, int row) => DropTables.Summon + 100 * summon + row;

    private static DropGroup Group(int summon, int row) => new(DropId(summon, row));

    private static IEnumerable<(int, int, int)> CompanionsOf(ItemGrade grade) => Companion.All.Where(gun => gun.Grade == grade).Select(gun => (1, gun.Id, 1));

    private static IEnumerable<(int, int, int)> GunsOf(ItemGrade grade) => Gun.All.Where(gun => gun.Grade == grade && gun.From == GunSource.Summon).Select(gun => (1, gun.Id, 1));

    private static IEnumerable<(int, int, int)> Heroes() => Hero.All.Where(hero => hero.From != "Start").Select(hero => (1, hero.Id, 1));

    private static IEnumerable<(int, int, int)> Pieces(ItemGrade grade, int weight) => Armour.Of(grade).Select(piece => (weight, piece, 1));

    private static IEnumerable<(int, int, int)> Plain() => [.. Pieces(C, 80), .. Pieces(B, 20)];
}
