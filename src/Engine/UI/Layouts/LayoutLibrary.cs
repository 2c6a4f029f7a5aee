using System.Reflection;

namespace Engine.UI.Layouts;

/// <summary>
/// Builds views from the files in <c>layouts</c>, which describe what they look like. If a view has a class, the fields of that class get
/// the elements with their names.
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

    /// <summary>For tools: texts and lists show the examples of the layout, as the view's code will not fill them.</summary>
    public bool ShowsExamples
    {
        get => builder.ShowsExamples;
        set => builder.ShowsExamples = value;
    }

    /// <summary>Raised for each control of a view, with the method that its line names, for features that all controls have, such as a sound.</summary>
    public event Action<Control, string?> ControlBuilt
    {
        add => builder.ControlBuilt += value;
        remove => builder.ControlBuilt -= value;
    }

    /// <summary>
    /// Raised for each name of an element for which the class of its view has no field. The game ignores these, because animators use the names too.
    /// </summary>
    internal event Action<LayoutLine, string, Type>? NameLeftOut
    {
        add => builder.NameLeftOut += value;
        remove => builder.NameLeftOut -= value;
    }

    /// <summary>Adds the view classes of an assembly. Called once for each at the start of the program.</summary>
    public void AddClasses(Assembly assembly) => classes.Add(assembly);

    public bool Has(string name) => files.Find(name) != null;

    /// <summary>Builds the view of that name from the current state of its file. It becomes active when it is added to a scene.</summary>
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
