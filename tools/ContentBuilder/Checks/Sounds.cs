using System.Text.Json;
using Engine;
using Engine.Sound.Recipes;
using Engine.Sound.Rendering;

namespace ContentBuilder.Checks;

/// <summary>Checks that every sound in the list of cues has a recipe, and that the object which should play it exists and asks for it.</summary>
internal sealed class Sounds(PlayedGame game, ContentKeys keys, CodeWords code, Faults faults)
{
    public void Check(string folder)
    {
        foreach (var recipe in Directory.EnumerateFiles(Path.Combine(folder, "effects"), "*.json").Concat(Directory.EnumerateFiles(Path.Combine(folder, "music"), "*.json")))
            CheckRecipe(folder, recipe);
        var file = Path.Combine(folder, "cues.json");
        var lines = File.ReadAllLines(file);
        try
        {
            foreach (var (owner, cues) in JsonSerializer.Deserialize<Dictionary<string, Dictionary<string, string>>>(string.Join('\n', lines))!)
            {
                var place = new Place(file, Array.FindIndex(lines, line => line.Contains($"\"{owner}\"", StringComparison.Ordinal)) + 1);
                foreach (var (moment, sound) in cues.Where(cue => !File.Exists(PathOf(folder, cue.Value))))
                    faults.Add(place, $"{owner} {moment}: there is no sound '{sound}'");
                CheckOwner(place, owner, cues.Keys);
            }
        }
        catch (JsonException exception)
        {
            faults.Add(new Place(file, (int)(exception.LineNumber ?? 0) + 1), exception.Message);
        }
    }

    private void CheckRecipe(string folder, string recipe)
    {
        var (name, isTune) = (Path.GetFileNameWithoutExtension(recipe), Path.GetFileName(Path.GetDirectoryName(recipe)) == "music");
        try
        {
            ClipReader.Read(folder, isTune ? ClipReader.Music + name : name);
        }
        catch (RecipeException error)
        {
            faults.Add(new Place(recipe, error.Line), error.Reason);
        }
    }

    /// <summary>
    /// Checks the owner of a sound. It is a template, a sprite of the rooms, a folder of either, or a word in the code, mostly a class. The
    /// components of a template show which sounds it asks for; for other owners the check is only whether any code asks for a sound of that
    /// name.
    /// </summary>
    private void CheckOwner(Place place, string owner, IEnumerable<string> moments)
    {
        var template = code.Contains(owner) ? null : game.Build(owner).Built;
        if (template == null && !code.Contains(owner) && !keys.Sprites.Contains(owner) && !(owner.EndsWith('/') && code.StartingWith(owner).Any()))
        {
            faults.Add(place, $"nothing is called '{owner}'");
            return;
        }
        foreach (var moment in moments.Where(moment => template == null ? !code.Contains(moment) : !Holds(template, moment)))
            faults.Add(place, $"{owner} never asks for '{moment}'");
    }

    private static bool Holds(Entity entity, string name) => entity.Name == name || entity.Children.Any(child => Holds(child, name));

    private static string PathOf(string sounds, string name) =>
        Path.Combine(sounds, (name.StartsWith("music/", StringComparison.Ordinal) ? name : $"effects/{name}") + ".json");
}
