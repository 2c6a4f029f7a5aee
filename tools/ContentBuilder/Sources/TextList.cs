/*
 * Loads the tab-separated list of texts, checks it and gives it out as table rows or by note. Read
 * must run first, since Keys, WithNote and ToTable only look at the entries it fills. Problems go
 * to the shared faults and reading continues, so one run reports as many as it can.
 */
using System.Text.RegularExpressions;

namespace ContentBuilder.Sources;

/// <summary>
/// Reads the list that translators edit: the key, a note for translators, then one column for each language. Columns are separated by tabs,
/// so texts cannot contain any. Every language must have every text, with the placeholders and tags of the first language.
/// </summary>
internal sealed class TextList(string file, Faults faults)
{
    private const int FirstText = 2;
    private static readonly Regex markPattern = new(@"\{\w*\}|</?[^<>]+>");

    /// <summary>
    /// Texts are found both by position in this array and by the number of the language, so the
    /// enum values must run from 0 without gaps.
    /// </summary>
    private static readonly Language[] languages = Enum.GetValues<Language>();

    private readonly List<(Place Place, string Key, string Note, string[] Texts)> entries = [];

    public IEnumerable<string> Keys => entries.Select(entry => entry.Key);

    public IEnumerable<(string Key, string[] Texts)> WithNote(string start) =>
        entries.Where(entry => entry.Note.StartsWith(start, StringComparison.Ordinal)).Select(entry => (entry.Key, entry.Texts));

    public void Read()
    {
        // Only line feeds are cut off. A carriage return would stay in the last cell, where Add
        // reports it as a stray blank.
        var lines = File.ReadAllText(file).TrimEnd('\n').Split('\n');
        var columns = string.Join('\t', ["key", "note", .. languages.Select(language => language.ToString())]);
        if (lines[0] != columns)
            faults.Add(new Place(file, 1), $"the columns are: {columns.Replace('\t', ' ')}");
        var keys = new HashSet<string>();
        for (var i = 1; i < lines.Length; i++)
        {
            var place = new Place(file, i + 1);
            // With three languages a line must have 5 cells. The count is checked before the key
            // is remembered, so a malformed line does not make a later good one a duplicate.
            var cells = lines[i].Split('\t');
            if (cells.Length != FirstText + languages.Length)
                faults.Add(place, $"{cells[0]}: {cells.Length} columns instead of {FirstText + languages.Length}; does a text hold a tab or a line break?");
            else if (!keys.Add(cells[0]))
                faults.Add(place, $"{cells[0]} stands twice in the list");
            else
                Add(place, cells);
        }
    }

    public SourceTable ToTable(string key)
    {
        var rows = new RowWriter<RowText>();
        foreach (var language in languages)
        {
            // Rows are grouped by language, so each place occurs once per language.
            foreach (var entry in entries)
                rows.Add(new RowText { Key = entry.Key, Language = language, Text = entry.Texts[(int)language] }, entry.Place);
        }
        return rows.Finish(key);
    }

    private void Add(Place place, string[] cells)
    {
        var texts = cells[FirstText..];
        var marks = MarksOf(texts[0]);
        for (var i = 0; i < texts.Length; i++)
        {
            var where = $"{cells[0]}, {languages[i]}";
            // Each text gets at most one fault, from the first check that fails. The first
            // language sets the marks, so it can only fail the earlier checks.
            if (string.IsNullOrWhiteSpace(texts[i]))
                faults.Add(place, $"{where}: no text");
            else if (texts[i] != texts[i].Trim() || texts[i].Contains("  ", StringComparison.Ordinal) || texts[i].Any(char.IsControl))
                faults.Add(place, $"{where}: stray blanks or control characters");
            else if (MarksOf(texts[i]) != marks)
                faults.Add(place, $"{where}: the placeholders or tags are not those of {languages[0]} ({marks})");
        }
        // An entry is kept even if its texts have faults.
        entries.Add((place, cells[0], cells[1], texts));
    }

    /// <summary>
    /// Sorting lets a translation move its marks but not drop or repeat one: "{0} of
    /// &lt;b&gt;{1}&lt;/b&gt;" gives "&lt;/b&gt; &lt;b&gt; {0} {1}" in whatever order they stand.
    /// </summary>
    private static string MarksOf(string text) => string.Join(' ', markPattern.Matches(text).Select(mark => mark.Value).Order(StringComparer.Ordinal));
}
