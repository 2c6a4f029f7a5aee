using System.Runtime.CompilerServices;

namespace ContentBuilder.Checks;

/// <summary>
/// Rows of one type, with rules that they must follow. The message of a fault names the field in the rule's lambda: for <c>row =>
/// row.ItemId</c> it is ItemId.
/// </summary>
internal sealed class Rows<TRow>(IReadOnlyList<Entry<TRow>> entries, ContentKeys keys, Faults faults)
    where TRow : struct, ITableRow
{
    public Rows<TRow> Where(Func<TRow, bool> condition) => new([.. entries.Where(entry => condition(entry.Row))], keys, faults);

    public Rows<TRow> Each(Func<TRow, bool> holds, string rule)
    {
        foreach (var entry in entries.Where(entry => !holds(entry.Row)))
            Report(entry, rule);
        return this;
    }

    public IEnumerable<TValue> Select<TValue>(Func<TRow, TValue> value) => entries.Select(entry => value(entry.Row));

    public Rows<TRow> First(Func<TRow, bool> holds, string rule)
    {
        if (entries.Count > 0 && !holds(entries[0].Row))
            Report(entries[0], rule);
        return this;
    }

    /// <summary>At least one row must match, because a query relies on it.</summary>
    public Rows<TRow> Any(Func<TRow, bool> holds, string rule)
    {
        if (!entries.Any(entry => holds(entry.Row)))
            faults.Add(new Place(entries.Count > 0 ? entries[0].Place.File : TableCatalogue.Files.First(file => file.RowType == typeof(TRow)).Key, 1), rule);
        return this;
    }

    /// <summary>All rows of the type must have different keys, across all its files.</summary>
    public Rows<TRow> OneFor<TKey>(Func<TRow, TKey> key, [CallerArgumentExpression(nameof(key))] string field = "")
        where TKey : notnull
    {
        var first = new Dictionary<TKey, Place>();
        foreach (var entry in entries)
        {
            if (!first.TryAdd(key(entry.Row), entry.Place))
                Report(entry, $"{Name(field)} {key(entry.Row)} is taken already by line {first[key(entry.Row)].Line} of {Path.GetFileName(first[key(entry.Row)].File)}");
        }
        return this;
    }

    /// <summary>Rows with the same key must follow each other. A key used twice by mistake would otherwise go unnoticed.</summary>
    public Rows<TRow> Together<TKey>(Func<TRow, TKey> group, [CallerArgumentExpression(nameof(group))] string field = "")
    {
        var (seen, last) = (new HashSet<TKey>(), default(TKey));
        foreach (var entry in entries)
        {
            var key = group(entry.Row);
            if (!seen.Add(key) && !Equals(key, last))
                Report(entry, $"{Name(field)} {key} stands apart from the other rows of that group");
            last = key;
        }
        return this;
    }

    /// <summary>Each draw needs weights. Its first row must have one too, because it always wins the lowest number.</summary>
    public Rows<TRow> Draws<TKey>(Func<TRow, TKey> group, Func<TRow, int> weight, [CallerArgumentExpression(nameof(weight))] string field = "")
    {
        foreach (var draw in entries.GroupBy(entry => group(entry.Row)))
        {
            if (weight(draw.First().Row) <= 0)
                Report(draw.First(), $"{Name(field)} is 0 in the first row of a draw, which would still win sometimes");
            foreach (var entry in draw.Where(entry => weight(entry.Row) < 0))
                Report(entry, $"{Name(field)} is below 0");
        }
        return this;
    }

    public Rows<TRow> Positive(Func<TRow, float> value, [CallerArgumentExpression(nameof(value))] string field = "") =>
        Each(row => value(row) > 0, $"{Name(field)} must be above 0");

    /// <summary>The field must be the key of an existing row of another type.</summary>
    public Rows<TRow> Has<TOther>(Func<TRow, int> id, [CallerArgumentExpression(nameof(id))] string field = "")
        where TOther : struct, ITableRow
    {
        var known = keys.Ids<TOther>();
        foreach (var entry in entries.Where(entry => !known.Contains(id(entry.Row))))
            Report(entry, $"{Name(field)}: there is no {typeof(TOther).Name} {id(entry.Row)}");
        return this;
    }

    /// <summary>Like <see cref="Has{TOther}"/>, but 0 is allowed and stands for none.</summary>
    public Rows<TRow> MayHave<TOther>(Func<TRow, int> id, [CallerArgumentExpression(nameof(id))] string field = "")
        where TOther : struct, ITableRow
    {
        Where(row => id(row) != 0).Has<TOther>(id, field);
        return this;
    }

    /// <summary>The field must be the key of a text, or "None".</summary>
    public Rows<TRow> Text(Func<TRow, string?> key, [CallerArgumentExpression(nameof(key))] string field = "") =>
        Key(key, keys.Texts, "text", field);

    public Rows<TRow> Sprite(Func<TRow, string?> key, [CallerArgumentExpression(nameof(key))] string field = "") =>
        Key(key, keys.Sprites, "sprite", field);

    public Rows<TRow> Product(Func<TRow, string?> key, [CallerArgumentExpression(nameof(key))] string field = "") =>
        Key(key, keys.Products, "RowStoreProduct", field);

    /// <summary>The field must be the key of a template of the game, or "None".</summary>
    public Rows<TRow> Template(Func<TRow, string?> key, [CallerArgumentExpression(nameof(key))] string field = "")
    {
        foreach (var entry in entries)
        {
            if (key(entry.Row) is { Length: > 0 } named and not "None" && keys.Game.Build(named).Fault is { } fault)
                Report(entry, $"{Name(field)}: {fault}");
        }
        return this;
    }

    private Rows<TRow> Key(Func<TRow, string?> key, IReadOnlySet<string> known, string kind, string field)
    {
        foreach (var entry in entries)
        {
            var named = key(entry.Row) ?? "";
            if (named != "None" && !known.Contains(named))
                Report(entry, $"{Name(field)}: there is no {kind} '{named}'");
        }
        return this;
    }

    private void Report(Entry<TRow> entry, string text) => faults.Add(entry.Place, $"{ContentKeys.Describe(entry.Row)}: {text}");

    /// <summary>Turns "row => (row.Id, row.Star)" into "(Id, Star)".</summary>
    private static string Name(string lambda) => lambda.Split("=>")[^1].Trim().Replace("row.", "", StringComparison.Ordinal);
}
