namespace GalleryProgram.Tours;

/// <summary>The pictures of a tour, in their order. Words that nobody could read in them are told, each once.</summary>
internal sealed class Pictures(string folder)
{
    private readonly HashSet<string> badTexts = [];
    private HashSet<string> lastFaults = [];
    private int count;

    public void Take(string name)
    {
        var path = Path.Combine(folder, $"{++count:00}-{name}.png");
        Runtime.Current.Painter.TakePicture().SavePng(path);
        Console.WriteLine($"{path}  {Tour.PlaceName}");
        Tell(Runtime.Current.Interface.FindBadTexts());
    }

    /// <summary>Called twice a second: what slides in or out is whole half a second later.</summary>
    public void CheckRestingTexts()
    {
        HashSet<string> faults = [.. Runtime.Current.Interface.FindBadTexts()];
        Tell(faults.Where(lastFaults.Contains));
        lastFaults = faults;
    }

    private void Tell(IEnumerable<string> faults)
    {
        foreach (var fault in faults.Where(badTexts.Add))
            Console.WriteLine($"unreadable: {fault}");
    }
}
