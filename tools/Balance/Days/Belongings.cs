/*
 * Keeps the stock of one simulated player as amounts by item id and derives his power from it. Add
 * puts things in, and also books armour as experience of its slot and guns as training levels.
 * Spend turns currencies into draws, whose drops come back through Add, and then puts scrap into
 * training. The tables are shared by all instances, while the counters of draws belong to one
 * player and decide the level of his next ones.
 */
using Balance.Tables;

namespace Balance.Days;

/// <summary>What a simulated player owns, and the power that it gives him. He spends everything as soon as it buys something.</summary>
internal sealed class Belongings(Random luck)
{
    private const int TicketsForSummon = 3;
    private const int CardsForElite = 15;

    private static readonly Dictionary<(ItemGrade Band, int Level), RowOperationRankWeapon> training = RankTables.Training().ToDictionary(row => (row.Grade, row.Level));
    private static readonly ILookup<int, RowSummon> summons = SummonTables.Summons().ToLookup(row => row.Id);
    private static readonly RowLevelUp[] steps = [.. GrowthTables.LevelUps()];
    private static readonly ILookup<int, int> gunsOfRank =
        RankTables.Unlocks().Where(row => row.Category == OperationRankUnlock.Weapon).ToLookup(row => row.Level, row => row.Value);

    private readonly Dictionary<int, int> amounts = [];
    /// <summary>
    /// The training level, shared by all guns of one kind and band. Grades below A count as A, and
    /// an entry starts at 1 with the first such gun.
    /// </summary>
    private readonly Dictionary<(int Kind, ItemGrade Band), int> levels = [];
    private readonly Dictionary<EquipCategory, int> armour = [];   // its experience, by slot
    private int pulls, parcels, goldenParcels;

    /// <summary>Called with the number of times that something was done, for quests.</summary>
    public required Action<RecordType, int> Count { get; init; }

    public int PowerOfPasses { get; set; }

    public int Rank { get; private set; } = 1;

    public int Trainings { get; private set; }

    public int Heroes => 1 + Hero.All.Count(hero => hero.From != "Start" && Has(hero.Id) > 0);

    public int Relics => Relic.All.Count(relic => Has(relic.Id) > 0);

    /// <summary>
    /// Guns 1 to 250 are drawn at level 1, the next 250 at level 2, and from 2250 pulls on it stays
    /// at 10.
    /// </summary>
    public int SummonLevel => Math.Min(10, 1 + (pulls / 250));

    /// <summary>
    /// Each trained band and each armour slot adds its share, but of the companions only the
    /// strongest counts.
    /// </summary>
    public int Power => levels.Sum(one => training[(one.Key.Band, one.Value)].Combat) + armour.Values.Sum(ArmourPower) + BestCompanion().Power + PowerOfPasses;

    public string Describe()
    {
        var pieces = armour.Values.Select(GradeOf).DefaultIfEmpty(ItemGrade.None).ToList();
        return $"{Heroes} heroes, {Relics} relics, companion {BestCompanion().Grade}, armour {pieces.Min()} to {pieces.Max()}, guns at {levels.Values.DefaultIfEmpty(1).Max()}";
    }

    public int Has(int item) => amounts.GetValueOrDefault(item);

    public bool Pay(int item, int amount)
    {
        // Takes the whole amount or nothing, which is what ends the loops in Spend.
        if (Has(item) < amount)
            return false;
        amounts[item] -= amount;
        return true;
    }

    public void Add(IEnumerable<(int Item, int Amount)> things)
    {
        foreach (var (item, amount) in things)
            Add(item, amount);
    }

    public void Add(int item, int amount)
    {
        amounts[item] = Has(item) + amount;
        if (Armour.All.FirstOrDefault(piece => piece.Id == item) is { } piece)
            armour[piece.Slot] = armour.GetValueOrDefault(piece.Slot) + (amount * Worth(piece.Grade));
        else if (Gun.All.FirstOrDefault(gun => gun.Id == item) is { } gun)
            levels.TryAdd(((int)gun.Kind, gun.Grade < ItemGrade.A ? ItemGrade.A : gun.Grade), 1);
    }

    public void ReachRank(int rank)
    {
        // Goes through each rank on the way, so that a jump over several ranks still brings the
        // guns of all of them.
        for (; Rank < rank; Rank++)
            Add(gunsOfRank[Rank + 1].Select(gun => (gun, 1)));
        // The loop begins with the guns of rank 2, so those of rank 1 are added here, and only if
        // missing, because this runs on each call.
        Add(gunsOfRank[1].Where(gun => Has(gun) == 0).Select(gun => (gun, 1)));
    }

    public void Spend()
    {
        if (Rank > 1)
            Summon();
        while (Pay(CrystalKey, 1))
            Open(2, 1, RecordType.SummonRelic);
        // The level runs from 1 to 10 and starts over with the eleventh parcel. The counter
        // outlives the call, so the cycle goes on the next time.
        while (Pay(Parcel, 1))
            Open(3, 1 + (parcels++ % 10), RecordType.SummonEquip);
        while (Pay(GoldenParcel, 1))
            Open(4, 1 + (goldenParcels++ % 5), RecordType.SummonEquip);
        while (Pay(HeroCard, CardsForElite))
            Open(5, 1, RecordType.None);
        // Comes after the draws, so that guns from them can be trained at once. FindTraining
        // offers the cheapest step, so when that cannot be paid, no other can.
        while (FindTraining() is { } next && Pay(Scrap, training[(next.Band, levels[next] + 1)].Cost))
        {
            levels[next]++;
            Trainings++;
            Count(RecordType.LevelUpWeapon, 1);
        }
    }

    public int NextTraining => FindTraining() is { } next ? training[(next.Band, levels[next] + 1)].Cost : 0;

    /// <summary>The power that the next training brings.</summary>
    public int NextPower => FindTraining() is { } next ? training[(next.Band, levels[next] + 1)].Combat - training[(next.Band, levels[next])].Combat : 0;

    private void Summon()
    {
        // Tickets go first, then 60 gems for the same summon.
        while (Pay(GunTicket, TicketsForSummon) || Pay(Gems, 20 * TicketsForSummon))
        {
            // The upper bound is exclusive: 6 to 10 guns.
            var count = luck.Next(6, 11);
            // Pulls rise with each gun, so the summon level can change in the middle of a batch.
            for (var i = 0; i < count; i++, pulls++)
                Open(1, SummonLevel, RecordType.SummonWeapon);
        }
    }

    private void Open(int summon, int level, RecordType record)
    {
        var row = Drops.Pick([.. summons[summon].Where(row => row.Level == level)], row => row.Chance, luck);
        // Guns come one at a time, because Summon has its own loop. Other summons draw as often as
        // their row says, but count once.
        for (var i = summon == 1 ? 1 : row.SummonMin; i > 0; i--)
            Add(Drops.Draw(row.DropId, luck));
        Count(record, 1);
    }

    private (int Kind, ItemGrade Band)? FindTraining()
    {
        // Bands at the cap of the rank are left out, so the next level looked up by callers is
        // never above it. The cap table has 20 entries, which limits Rank to 20.
        var open = levels.Where(one => one.Value < Curve.RankCap[Rank - 1]).Select(one => one.Key).ToList();
        return open.Count > 0 ? open.MinBy(one => training[(one.Band, levels[one] + 1)].Cost) : null;
    }

    // The strongest companion. Spare copies raise its level.
    private (int Power, ItemGrade Grade) BestCompanion() => Companion.All.Where(gun => Has(gun.Id) > 0).Select(gun =>
    {
        // The first copy gives level 1 and only the others are spare. Each row tells how many of
        // them the step to the next level uses up.
        var (row, copies) = (Step(LevelUpType.Weapon, gun.Grade, 1), Has(gun.Id) - 1);
        for (var level = 1; level < 10 && copies >= row.Amount; level++)
        {
            copies -= row.Amount;
            row = Step(LevelUpType.Weapon, gun.Grade, level + 1);
        }
        return (row.Combat, gun.Grade);
    }).DefaultIfEmpty((0, ItemGrade.None)).MaxBy(gun => gun.Item1);

    private static int ArmourPower(int experience)
    {
        var grade = GradeOf(experience);
        // With an experience of 160 in a grade worth 50, the level is 1 + 110 / 50 = 3.
        var (step, most) = grade == ItemGrade.SS ? (3000, 10) : (Worth(grade), 4);
        return Step(LevelUpType.Equip, grade, Math.Min(most, 1 + ((experience - Worth(grade)) / step))).Combat;
    }

    /// <summary>
    /// Relies on the grades being listed in ascending order. C fits any experience, so even 0 gets
    /// a grade.
    /// </summary>
    private static ItemGrade GradeOf(int experience) => Grades.All.Last(grade => grade == ItemGrade.C || experience >= Worth(grade));

    private static int Worth(ItemGrade grade) => grade.Pick(10, 50, 250, 1250, 6250);

    private static RowLevelUp Step(LevelUpType type, ItemGrade grade, int level) => Array.Find(steps, row => row.Type == type && row.Grade == grade && row.Level == level);
}
