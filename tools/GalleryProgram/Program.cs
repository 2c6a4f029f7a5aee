using System.Diagnostics;
using Engine.Drawing;
using GalleryProgram;
using GalleryProgram.Tours;

// Writes a picture of each scene, view or template that is named. docs/gallery.md describes the options.
try
{
    var order = Order.Read(args);
    if (order.Names.Count == 0 && order.Script == null)
    {
        Console.WriteLine(Order.Usage);
        return 2;
    }
    Directory.CreateDirectory(Path.GetDirectoryName(order.SheetFile)!);
    var failures = 0;
    Log.Written += entry =>
    {
        if (entry.Level != LogLevel.Info)
            Console.Error.WriteLine($"{entry.Level}: {entry.StackTrace ?? entry.Message}");
        failures += entry.Level == LogLevel.Error ? 1 : 0;
    };
    if (order.Script is { } script)
    {
        using var tour = new Tour(order);
        tour.Play(script);
        return failures == 0 ? 0 : 1;
    }
    var sheet = order.Columns > 0 ? new Sheet(order.Columns) : null;
    foreach (var name in Stage.FindNames(order))
    {
        var start = Stopwatch.GetTimestamp();
        var path = Path.Combine(order.Folder, name.Replace('/', '-') + ".png");
        List<(double Second, Pixels Pixels)> pictures;
        string title;
        using (var stage = new Stage(order))
            (pictures, title) = (stage.Show(name), stage.FindTitle(name));
        if (pictures.Count == 0)
        {
            Log.Error($"There is no scene, view, template or sprite '{name}'");
            continue;
        }
        if (order.FilmFile is { } film)
        {
            Film.Save([.. pictures.Select(picture => picture.Pixels)], film);
            continue;
        }
        var shown = sheet ?? (pictures.Count > 1 ? new Sheet(3) : null);
        foreach (var (second, pixels) in pictures)
            shown?.Add(sheet == null ? $"{title}  {second:0.00} s" : second == pictures[0].Second ? title : "", pixels);   // a title may go on above the next pictures of its row
        if (sheet == null)
            (shown?.Draw() ?? pictures[0].Pixels).Save(path);
        Console.WriteLine($"{(sheet == null ? path : name)}  {Stopwatch.GetElapsedTime(start).TotalSeconds:0.0} s");
    }
    if (sheet != null)
    {
        var file = order.SheetFile;
        sheet.Draw().Save(file);
        Console.WriteLine(file);
    }
    return failures == 0 ? 0 : 1;
}
catch (ArgumentException error)
{
    Console.Error.WriteLine(error.Message);
    return 2;
}
