/*
 * Opens, closes and prints views by name, without going through the game's own buttons. Open looks
 * for a view object whose class has that name, builds the layout of the same name if there is
 * none, and then passes the script's words to SetUp. Views built here are remembered in a
 * dictionary, because Close destroys those but only closes the game's own.
 */
using Engine.UI;
using TypeDescriptor = System.ComponentModel.TypeDescriptor;

namespace GalleryProgram.Tours;

/// <summary>Commands of a tour that open views with the player's data, even if no button leads there yet.</summary>
internal sealed class OpenViews(Runtime runtime)
{
    private readonly Dictionary<string, Entity> added = [];   // views that the game had not created itself

    public Dictionary<string, Action<ScriptLine>> Commands => new()
    {
        ["open"] = line => Open(line.Word(1), line.WordsFrom(2)),
        ["close"] = line => Close(line.Word(1)),
        ["tree"] = line =>
        {
            // An entity turns up once for each of its components, hence Distinct. A match below
            // another match is printed within that tree and again by itself.
            foreach (var entity in runtime.Scenes.FindAll<Component>(includeInactive: true).Select(one => one.Entity).Where(one => one.Name.Contains(line.Word(1), StringComparison.Ordinal)).Distinct())
                Print(entity, "");
        },
    };

    /// <param name="name">the name of the view's class</param>
    /// <param name="values">the arguments for its SetUp method</param>
    private void Open(string name, string[] values)
    {
        if (Find(name) is not { } view)
        {
            if (!runtime.Layouts.Has(name))
                throw Spelling.Unknown(name, runtime.Layouts.Names);
            var entity = runtime.Scenes.Persistent.Add(runtime.Layouts.Build(name));
            added[name] = entity;
            // Gives the new entity a frame in the scene before its view is looked up and opened.
            runtime.Step(1 / 60.0);
            if (entity.Get<UIObject>() is not { } found)
                return;   // a view without a class is always open
            view = found;
        }
        // SetUp is chosen by its number of parameters alone; "open Name 3 5" needs one with two.
        // Without values it is not called at all.
        var setUp = Array.Find(view.GetType().GetMethods(), method => method.Name == "SetUp" && method.GetParameters().Length == values.Length);
        if (values.Length > 0 && setUp == null)
            throw new FormatException($"{name} has no SetUp that takes so many words");
        // Words are converted before the try block, so a word of the wrong type stops the command,
        // while an error inside the view is only logged.
        object?[] given = values.Length == 0 ? [] : [.. setUp!.GetParameters().Zip(values, (one, value) => TypeDescriptor.GetConverter(one.ParameterType).ConvertFromInvariantString(value))];
        try
        {
            view.Open();
            if (given.Length > 0)
                setUp!.Invoke(view, given);
        }
        catch (Exception error)
        {
            Log.Error($"{name} does not open", error);
        }
    }

    private void Close(string name)
    {
        // Remove also forgets the entry, so a second close of the same name goes to Find.
        if (added.Remove(name, out var entity))
            entity.Destroy();
        else
            Find(name)?.Close();
    }

    private UIObject? Find(string name) => runtime.Scenes.FindAll<UIObject>(includeInactive: true).Find(view => view.GetType().Name == name);

    private static void Print(Entity entity, string indent)
    {
        var (text, box) = (entity.Get<Text>()?.Content, entity.Get<Element>()?.ScreenBox);
        Console.WriteLine($"{indent}{entity.Name} {(entity.ActiveSelf ? "" : "(off) ")}{box} {text} {string.Join(',', entity.Components.Select(one => one.GetType().Name))}");
        foreach (var child in entity.Children)
            Print(child, indent + "  ");
    }
}
