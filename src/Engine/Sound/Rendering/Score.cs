/*
 * Expands the patterns of a tune into single notes with times in beats. The constructor does all
 * the work: it parses each pattern once, then lays the sections end to end, where Fill repeats the
 * patterns of a track and Add places their notes. Patterns are measured in steps until Add,
 * because the length of a step depends on the track. Notes are grouped by section and track, not
 * sorted by start. Text that does not fit raises a FormatException.
 */
using System.Text.Json;
using Engine.Sound.Recipes;

namespace Engine.Sound.Rendering;

/// <summary>A note of a tune. Start and length are in beats; Place is its position in a chord.</summary>
internal readonly record struct Note(Track Track, double Start, double Length, string Pitch, int Place, double Gain);

/// <summary>
/// Start and End are beats from the start of the tune, and so are the starts of the notes.
/// </summary>
internal sealed record Section(int Start, int End, List<Note> Notes);

/// <summary>All notes of a tune in order, and the length of the tune in beats.</summary>
internal sealed class Score
{
    /// <summary>
    /// Start and Length are in steps from the start of the pattern; the notes of one word sound
    /// together.
    /// </summary>
    private readonly record struct Word(int Start, int Length, string[] Notes, double Gain);

    private readonly List<Section> sections = [];

    public IReadOnlyList<Section> Sections => sections;
    public IEnumerable<Note> Notes => sections.SelectMany(section => section.Notes);
    public int Beats => sections.Count == 0 ? 0 : sections[^1].End;

    public Score(Tune tune)
    {
        var patterns = tune.Patterns.ToDictionary(pair => pair.Key, pair => ReadPattern(pair.Key, pair.Value));
        for (var i = 0; i < tune.Order.Length; i++)
        {
            if (!tune.Order[i].TryGetValue("bars", out var bars) || bars.ValueKind != JsonValueKind.Number)
                throw new FormatException($"order[{i}] has no bars");
            var beats = bars.GetInt32() * tune.Beats;
            // Beats is still the end of the previous section, as this one is added only after it
            // is filled. With 4 beats to a bar, 4 bars after beat 16 run from 16 to 32.
            var section = new Section(Beats, Beats + beats, []);
            foreach (var (name, played) in tune.Order[i])
            {
                if (name == "bars")
                    continue;
                if (!tune.Tracks.TryGetValue(name, out var track))
                    throw new FormatException($"order[{i}] names a track \"{name}\" that is missing");
                Fill(section, $"order[{i}].{name}", tune, track, patterns, played.ToString());
            }
            sections.Add(section);
        }
    }

    private static void Fill(Section section, string place, Tune tune, Track track, Dictionary<string, (Word[] Words, int Steps)> patterns, string played)
    {
        var beats = section.End - section.Start;
        var (position, end) = (0, beats * track.Steps);
        // Repeats the whole list until the section is full. For 64 steps, two patterns of 16 fit
        // after two rounds; three of them reach 96 and are refused below.
        while (position < end)
        {
            var before = position;
            foreach (var word in played.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                var parts = word.Split('*');
                if (!patterns.TryGetValue(parts[0], out var pattern))
                    throw new FormatException($"{place} plays a pattern \"{parts[0]}\" that is missing");
                var times = parts.Length == 1 ? 1 : int.TryParse(parts[1], out var number) ? number : 0;
                for (; times > 0; times--)
                {
                    Add(section, tune, track, pattern.Words, position);
                    position += pattern.Steps;
                }
            }
            // A round without any steps, as from an empty text, would repeat forever; the check
            // below then reports it.
            if (position == before)
                break;
        }
        if (position != end)
            throw new FormatException($"{place}: \"{played}\" does not fill {beats / tune.Beats} bars");
    }

    private static void Add(Section section, Tune tune, Track track, Word[] words, int position)
    {
        foreach (var word in words)
        {
            var at = position + word.Start;
            // Sections are whole bars, so the position within one is enough to find the beat. With
            // 4 beats, 4 steps and a pulse of 1.5, step 16 gets +1.5, step 20 gets 0 and step 21
            // gets -1.5.
            var pulse = at % (tune.Beats * track.Steps) == 0 ? tune.Pulse : at % track.Steps != 0 ? -tune.Pulse : 0;
            for (var i = 0; i < word.Notes.Length; i++)
                section.Notes.Add(new Note(track, section.Start + (double)at / track.Steps, (double)word.Length / track.Steps, word.Notes[i], i, word.Gain + pulse));
        }
    }

    /// <summary>Reads a pattern: notes such as C4+E4:2! with spaces between them. Bar lines are ignored.</summary>
    private static (Word[] Words, int Steps) ReadPattern(string name, string text)
    {
        var (words, position) = (new List<Word>(), 0);
        foreach (var token in text.Split([' ', '|'], StringSplitOptions.RemoveEmptyEntries))
        {
            // The mark comes off before the split, so that "C4+E4:2!" leaves a readable length of
            // 2, with gain 3. A lone "!" leaves nothing and is refused.
            var gain = token[^1] switch { '!' => 3, '?' => -5, _ => 0 };
            var parts = (gain == 0 ? token : token[..^1]).Split(':');
            var length = 1;
            if (parts.Length > 2 || parts[0] == "" || (parts.Length == 2 && !int.TryParse(parts[1], out length)) || length < 1)
                throw new FormatException($"patterns.{name}: cannot read \"{token}\"");
            // A rest adds no word but still takes up its steps: in "C4:2 . G4" the G4 starts at
            // step 3, and the pattern has 4 steps.
            if (parts[0] != ".")
                words.Add(new Word(position, length, parts[0].Split('+'), gain));
            position += length;
        }
        return ([.. words], position);
    }
}
