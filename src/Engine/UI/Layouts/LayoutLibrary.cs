using System.Reflection;

namespace Engine.UI.Layouts;

/// <summary>
/// Builds views from the files in <c>layouts</c>. What a view looks like stands there; its class, if it is built, finds its
/// elements in the fields of their names.
/// </summary>
public sealed class LayoutLibrary
{
    private readonly LayoutFiles files;
    private readonly ViewClasses classes = new();
    private readonly ViewBuilder builder;

    internal LayoutLibrary(string contentFolder, Background background)
    {
        files = new LayoutFiles(Path.Combine(contentFolder, "layouts"));
        if (background.HasThreads)
            ReadAhead(background).Forget();
        builder = new ViewBuilder(files, classes);
    }

    public IEnumerable<string> Names => files.Names;

    internal LayoutFiles Files => files;

    /// <summary>Tools set it: texts and lists show the examples of the layout, though the view's code will not fill them.</summary>
    public bool ShowsExamples
    {
        get => builder.ShowsExamples;
        set => builder.ShowsExamples = value;
    }

    /// <summary>Told of each control that a view gets, and of the method that its line names: for what all of them have, such as a sound.</summary>
    public event Action<Control, string?> ControlBuilt
    {
        add => builder.ControlBuilt += value;
        remove => builder.ControlBuilt -= value;
    }

    /// <summary>
    /// Told of each name that the class of its view has no field for. The game passes over it, for animators know parts by their
    /// names as well.
    /// </summary>
    internal event Action<LayoutLine, string, Type>? NameLeftOut
    {
        add => builder.NameLeftOut += value;
        remove => builder.NameLeftOut -= value;
    }

    /// <summary>Makes the view classes of an assembly known, once at the start of the program.</summary>
    public void AddClasses(Assembly assembly) => classes.Add(assembly);

    /// <summary>Reads layouts from there as well: for tools that bring their own.</summary>
    public void AddFolder(string path) => files.AddFolder(path);

    public bool Has(string name) => files.Find(name) != null;

    /// <summary>Builds the view of that name as its file now says. It comes to life when it is added to a scene.</summary>
    public Entity Build(string name)
    {
        files.CheckForChanges();
        return builder.Build(files.Find(name) ?? throw new FileNotFoundException($"There is no layout '{name}' that can be read"));
    }

    public T Build<T>()
        where T : Component => Build(typeof(T).Name).Get<T>()
            ?? throw new InvalidOperationException($"{typeof(T).Name} is not known to the layouts: call AddClasses with its assembly");

    private async Task ReadAhead(Background background)
    {
        await files.ReadAhead(background);
        await classes.LookUp(files.Names, background);
    }
}
