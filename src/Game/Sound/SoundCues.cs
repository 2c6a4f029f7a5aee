using System.Text.Json;

namespace Game.Sound;

/// <summary>Knows which sound each kind of object makes when something happens to it. The assignments are in content/sounds/cues.json.</summary>
public sealed class SoundCues
{
    private const string FileName = "sounds/cues.json";

    private readonly Dictionary<string, Dictionary<string, string>> owners;

    private SoundCues(Dictionary<string, Dictionary<string, string>> owners) => this.owners = owners;

    public IEnumerable<string> Owners => owners.Keys;

    /// <summary>Reads the file once for each start of the engine. A broken file is reported, and the game stays silent.</summary>
    public static SoundCues Load()
    {
        var assets = Runtime.Current.Assets;
        if (assets.FindValue<SoundCues>(FileName) is { } loaded)
            return loaded;
        var cues = Read(assets.PathOf(FileName));
        assets.AddValue(FileName, cues);
        return cues;
    }

    public IEnumerable<string> MomentsOf(string owner) => owners.TryGetValue(owner, out var moments) ? moments.Keys : [];

    /// <summary>The sound for a moment such as "fireSound"; null when there is none.</summary>
    /// <param name="owner">a template's key, a sprite of a room or a class. Without an entry of its own, "Monster/feast/bat" uses
    /// that of "Monster/bat", and then that of "Monster/".</param>
    /// <param name="moment">usually the name of the field that plays the sound</param>
    public string? Find(string owner, string moment)
    {
        var folder = FolderOf(owner);
        var sound = Get(owner) ?? Get(FolderOf(folder) + owner[folder.Length..]);
        for (; sound == null && folder != ""; folder = FolderOf(folder))
            sound = Get(folder);
        return sound;

        string? Get(string key) => owners.GetValueOrDefault(key)?.GetValueOrDefault(moment);
    }

    // The key up to its last folder: "Weapon/" for "Weapon/pistol", and nothing for "Weapon/".
    private static string FolderOf(string key) => key[..(key.TrimEnd('/').LastIndexOf('/') + 1)];

    private static SoundCues Read(string path)
    {
        try
        {
            using var file = JsonDocument.Parse(File.ReadAllBytes(path));
            return new SoundCues(file.RootElement.EnumerateObject().ToDictionary(
                owner => owner.Name,
                owner => owner.Value.EnumerateObject().ToDictionary(moment => moment.Name, moment => moment.Value.GetString()!)));
        }
        catch (Exception error) when (error is IOException or JsonException or InvalidOperationException or ArgumentException)
        {
            Log.Error($"{FileName} cannot be read", error);
            return new SoundCues([]);
        }
    }
}
