using Engine.Sound.Rendering;

namespace Engine.Sound;

/// <summary>Finds clips by name and renders them in the background. A clip that cannot be read stays silent and is reported once.</summary>
internal sealed class SoundLibrary(string folder, Background background, SoundCache cache)
{
    /// <summary>The most tunes in memory. Those of the areas take 65 MB, the others 30 MB at most.</summary>
    private const int TunesKept = 3;

    /// <summary>The most threads that render effects, because other work needs the remaining cores at the start.</summary>
    private const int Workers = 3;

    private readonly Dictionary<string, SoundClip> clips = [];
    private readonly List<SoundClip> tunes = [];   // the one used last is at the end
    private Task? effects;   // prepares all of them, once for however many devices come and go

    public SoundClip Find(string name) =>
        clips.TryGetValue(name, out var clip) ? clip : clips[name] = Read(name);

    /// <summary>Reads one recipe of each kind. The first one takes ten times as long as any other, which the player would otherwise notice later.</summary>
    public void Practise()
    {
        foreach (var kind in (ReadOnlySpan<string>)["music", "effects"])
        {
            if (FilesOf(kind) is [var file, ..])
                Read((kind == "music" ? ClipReader.Music : "") + Path.GetFileNameWithoutExtension(file));
        }
    }

    /// <summary>Renders the clip unless it is ready or being rendered.</summary>
    public Task Prepare(SoundClip clip)
    {
        if (clip.IsTune)
            KeepTune(clip);
        return clip.Takes != null || clip.IsRendering ? Task.CompletedTask : Bring(clip);
    }

    /// <summary>
    /// Loads all effects from disk, or renders them, which takes a second shared by several threads. An effect that is played meanwhile is rendered at once.
    /// </summary>
    public Task PrepareEffects() => effects ??= BringEffects();

    private async Task BringEffects()
    {
        var files = FilesOf("effects");
        if (await background.Run(() => cache.Read(files)) is { } kept)
        {
            foreach (var clip in kept)
                Add(clip, clip.Takes);
            return;
        }
        var shares = files.Chunk(files.Length / Workers + 1)
            .Select(share => background.Run(() => share
                .Select(file => Read(Path.GetFileNameWithoutExtension(file)))
                .Select(clip => (clip, Render(clip)))
                .ToList()))
            .ToList();
        var rendered = new List<(SoundClip Clip, Take[] Takes)>();
        foreach (var share in shares)
        {
            rendered.AddRange(await share);
            foreach (var (clip, takes) in await share)
                Add(clip, takes);
        }
        await background.Run(() => cache.Write(files, rendered));
    }

    private async Task Bring(SoundClip clip)
    {
        clip.IsRendering = true;
        var takes = await background.Run(() => Render(clip, begun => clip.Takes = begun));
        (clip.Takes, clip.IsRendering) = (takes, false);
    }

    private void Add(SoundClip clip, Take[]? takes)
    {
        clips.TryAdd(clip.Name, clip);
        clips[clip.Name].Takes ??= takes;
    }

    private string[] FilesOf(string kind)
    {
        var files = Directory.GetFiles(Path.Combine(folder, kind), "*.json");
        Array.Sort(files, StringComparer.Ordinal);
        return files;
    }

    private SoundClip Read(string name)
    {
        try
        {
            return ClipReader.Read(folder, name);
        }
        catch (Exception error)
        {
            Log.Error($"The sound \"{name}\" stays silent", error);
            return new SoundClip(name, null);
        }
    }

    private static Take[] Render(SoundClip clip, Action<Take[]>? heard = null)
    {
        try
        {
            return clip.Render(heard);
        }
        catch (Exception error)
        {
            Log.Error($"The sound \"{clip.Name}\" stays silent", error);
            return [];
        }
    }

    private void KeepTune(SoundClip clip)
    {
        tunes.Remove(clip);
        tunes.Add(clip);
        if (tunes.Count <= TunesKept)
            return;
        tunes[0].Takes = null;   // a voice that still plays the tune keeps its samples
        tunes.RemoveAt(0);
    }
}
