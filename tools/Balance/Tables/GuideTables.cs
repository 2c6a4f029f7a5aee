namespace Balance.Tables;

/// <summary>Hints. The text "Tutorial_12" is the first line of hint 12, "Tutorial_12_2" the second.</summary>
internal static class GuideTables
{
    private static readonly int[] aboutTrade = [19, 1502, 1801];

    public static IEnumerable<RowTutorial> Hints() => TextKeys.StartingWith("Tutorial_")
        .Select(key => key.Split('_')[1..])
        .Where(parts => parts.All(part => int.TryParse(part, out _)))
        .Select(parts => (Id: int.Parse(parts[0]), Step: parts.Length > 1 ? int.Parse(parts[1]) : 1))
        .Order()
        .Select(line => new RowTutorial
        {
            Id = line.Id,
            Step = line.Step,
            Icon = aboutTrade.Contains(line.Id) ? "hero/trader" : "hero/mechanic",
            Text = line.Step > 1 ? $"Tutorial_{line.Id}_{line.Step}" : $"Tutorial_{line.Id}",
        });

    public static IEnumerable<RowGrowthGuide> Advice() =>
        new[] { 11, 12, 13, 14 }.Select(id => new RowGrowthGuide { Id = id, Step = 1, Icon = "hero/mechanic", Text = $"GrowthGuide_{id}" });
}
