namespace GalleryProgram.Tours;

/// <summary>Writes the pictures of a tour in order, and reports unreadable texts in them, each only once.</summary>
internal sealed class Pictures(string folder)
{
    private readonly HashSet<string> badTexts = [];
    private HashSet<string> lastFaults = [];
    private int count;

    public void Take(string name)
    {
        var path = Path.Combine(folder, $"{++count:00}-{name}.png");
        Runtime.Current.Painter.TakePicture().Save(path);
        Console.WriteLine($"{path}  {Tour.PlaceName}");
        Tell(Runtime.Current.Interface.FindBadTexts());
    }

    /// <summary>To be called twice a second. A text is reported only the second time, because it may have been moving.</summary>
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
