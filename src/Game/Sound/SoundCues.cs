using System.Text.Json;

namespace Game.Sound;

/// <summary>Which sound belongs to which moment of a thing; the file content/sounds/cues.json says it.</summary>
public sealed class SoundCues
{
    private const string FileName = "sounds/cues.json";

    private readonly Dictionary<string, Dictionary<string, string>> owners;

    private SoundCues(Dictionary<string, Dictionary<string, string>> owners) => this.owners = owners;

    public IEnumerable<string> Owners => owners.Keys;

    /// <summary>All sounds that are named, each as often as it is.</summary>
    public IEnumerable<string> Sounds => owners.Values.SelectMany(moments => moments.Values);

    /// <summary>Read once for each start of the engine. A broken file is reported and leaves the game silent.</summary>
    public static SoundCues Load()
    {
        var assets = Runtime.Current.Assets;
        if (assets.FindValue<SoundCues>(FileName) is { } loaded)
            return loaded;
        var cues = Read(assets.PathOf(FileName));
        assets.AddValue(FileName, cues);
        return cues;
    }

    /// <summary>Everything that one thing sounds for.</summary>
    public IEnumerable<string> MomentsOf(string owner) => owners.TryGetValue(owner, out var moments) ? moments.Keys : [];

    /// <summary>The sound for a moment such as "fireSound"; null when there is none.</summary>
    /// <param name="owner">
    /// a template's key, a sprite of a room or a class. What has no entry of its own sounds like its namesake one folder higher,
    /// and without one like its folder: "Monster/feast/bat" like "Monster/bat", that like "Monster/".
    /// </param>
    /// <param name="moment">mostly the field that plays it</param>
    public string? Find(string owner, string moment)
    {
        var folder = FolderOf(owner);
        var sound = Get(owner) ?? Get(FolderOf(folder) + owner[folder.Length..]);
        for (; sound == null && folder != ""; folder = FolderOf(folder))
            sound = Get(folder);
        return sound;

        string? Get(string key) => owners.GetValueOrDefault(key)?.GetValueOrDefault(moment);
    }

    // "Weapon/pistol" lies in "Weapon/", which lies in nothing.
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
