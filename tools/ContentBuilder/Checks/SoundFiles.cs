/*
 * Reads cues.json, which maps each owner to its moments and each moment to a sound name, and
 * reports every name without a recipe file at the line where the quoted owner first stands in the
 * raw text, since the deserialized dictionaries keep no positions.
 */
using System.Text.Json;

namespace ContentBuilder.Checks;

/// <summary>Every sound that the cues name has its recipe.</summary>
internal static class SoundFiles
{
    public static void Check(string sounds, Faults faults)
    {
        var file = Path.Combine(sounds, "cues.json");
        var lines = File.ReadAllLines(file);
        try
        {
            foreach (var (owner, moments) in JsonSerializer.Deserialize<Dictionary<string, Dictionary<string, string>>>(string.Join('\n', lines))!)
            {
                foreach (var (moment, sound) in moments.Where(cue => !File.Exists(PathOf(sounds, cue.Value))))
                    faults.Add(new Place(file, Array.FindIndex(lines, line => line.Contains($"\"{owner}\"", StringComparison.Ordinal)) + 1), $"{owner} {moment}: there is no sound '{sound}'");
            }
        }
        catch (JsonException exception)
        {
            // LineNumber counts from 0, so broken JSON in the first line is reported at 0 + 1 = 1.
            faults.Add(new Place(file, (int)(exception.LineNumber ?? 0) + 1), exception.Message);
        }
    }

    /// <summary>
    /// The name "music/x" leads to music/x.json, and a bare "x" to effects/x.json.
    /// </summary>
    private static string PathOf(string sounds, string name) =>
        Path.Combine(sounds, (name.StartsWith("music/", StringComparison.Ordinal) ? name : $"effects/{name}") + ".json");
}
