using System.Numerics;

namespace Engine.UI.Layouts;

/// <summary>Builds the entities for the lines of a layout, with their view classes and controls.</summary>
internal sealed class ViewBuilder(LayoutFiles files, ViewClasses classes)
{
    private const int MostInside = 3;   // a cell may contain a smaller cell of its own class, but not endlessly

    private readonly List<string> open = [];

    /// <summary>Whether every list and text shows the examples of the layout, even when the view has code to fill them.</summary>
    public bool ShowsExamples { get; set; }

    public Action<Control, string?>? ControlBuilt { get; set; }

    public Action<LayoutLine, string, Type>? NameLeftOut { get; set; }

    public Entity Build(LayoutLine line)
    {
        var before = open.Count;
        try
        {
            return Build(line, null, new LineContext(null, null, true, IsScrolled: false));
        }
        finally
        {
            open.RemoveRange(before, open.Count - before);
        }
    }

    private Entity Build(LayoutLine line, Entity? parent, in LineContext context)
    {
        var widget = line.IsWidget ? files.WidgetOf(line) : line;
        var entity = new Entity(line.Names.Length > 0 ? line.Names[0] : line.Sprite == "-" ? line.Kind : line.Sprite, parent);
        entity.Maker = line.Maker ??= MakerOf(line);
        var element = entity.Add(new Element { Size = widget.Size });
        if (line.Kind == "view")
            entity.Add(new Canvas { LeastWidth = line.Value("width", Screen.LeastWidth) });

        var inner = context;
        if (line.IsWidget || line.Kind is "view" or "widget")
            inner = context with { Scope = BeginScope(entity, line, widget, context.Scope?.WantedType(line)) };
        else
            LineGraphics.Add(entity, line, context.Scope?.WantedType(line), keepsWords: ShowsExamples || context.Scope is not { HasView: true });
        inner = LineRoles.Add(entity, line, widget, context.Scope?.WantedType(line), inner);
        if (IsEndless(line))
            Log.Error($"{line.Place}: {line.Sprite} stands inside itself");
        // With a handler for NameLeftOut a tool looks for faults, and needs everything built at once.
        else if (parent != null && line.IsWidget && line.Key("state") == "later" && NameLeftOut == null)
            LeaveRest(line, widget, element, inner);
        else
            AddChildren(line, widget, entity, inner);
        if (inner.Toggle != context.Toggle)
            inner.Toggle!.SetSilently(inner.IsOn);
        if (inner.Scope != context.Scope && !entity.IsUnfinished)
            inner.Scope!.Complete();

        LinePlaces.Place(element, line, widget);
        ShowState(entity, line, context);
        context.Scope?.Bind(line, entity);
        if (entity.Get<Control>() is { } control)
            ControlBuilt?.Invoke(control, line.Key("press") ?? widget.Key("press"));
        if (line.IsWidget)
            open.RemoveAt(open.Count - 1);
        return entity;
    }

    // Delays building the children of an element until it is first shown. They are placed at the size for which the layout was designed, and then follow to
    // the current one.
    private void LeaveRest(LayoutLine line, LayoutLine widget, Element element, LineContext context) => element.Entity.BuildLater(() =>
    {
        var size = element.Size;
        element.Size = widget.Size;
        AddChildren(line, widget, element.Entity, context);
        context.Scope!.Complete();
        element.Size = size;
    });

    private Func<Entity> MakerOf(LayoutLine line) => () => Build(line);

    private bool IsEndless(LayoutLine line)
    {
        if (!line.IsWidget)
            return false;
        open.Add(line.Sprite);
        var count = 0;
        foreach (var name in open)
            count += name == line.Sprite ? 1 : 0;
        return count > MostInside;
    }

    private static void ShowState(Entity entity, LayoutLine line, in LineContext context)
    {
        var state = line.Key("state");
        if (state is "on" or "off")
            context.Toggle?.Parts.Add((entity, state == "on"));
        entity.SetActive(state switch { "hidden" or "later" => false, "on" => context.IsOn, "off" => !context.IsOn, _ => true });
    }

    private ViewScope BeginScope(Entity entity, LayoutLine line, LayoutLine widget, Type? wanted)
    {
        entity.Add(new ViewRoot());
        var place = line.Children.Count == 0 ? widget.Place : line.Place;   // where errors about missing elements point to: the line that changes the widget, if it does
        var scope = new ViewScope(classes, entity, classes.Find(line.Sprite, wanted), place, NameLeftOut);
        foreach (var (key, words) in widget.Keys)
        {
            if (key[0] == '.' && !line.Has(key))
                scope.SetValue(widget, key[1..], words);
        }
        foreach (var (key, words) in line.Keys)
        {
            if (key[0] == '.')
                scope.SetValue(line, key[1..], words);
        }
        return scope;
    }

    private void AddChildren(LayoutLine line, LayoutLine widget, Entity entity, in LineContext context)
    {
        var inner = context with { IsScrolled = line.Has("scroll") || (context.IsScrolled && line.Kind is "group" or "list") };
        if (line.Has("scroll"))
            entity = AddScrolledContent(entity, line);
        if (line.Kind == "list")
        {
            entity.Add(LinePlaces.CreateGrid(line, inner.IsScrolled));
            if (line.Children.Find(child => child.Kind == "cell") is { } cell)
            {
                AddCells(line, cell, entity, inner);
                return;
            }
        }
        else if (line.Has("row") || line.Has("column"))
        {
            entity.Add(LinePlaces.CreateLine(line));
        }
        foreach (var child in widget.Children)
            Build(child, entity, inner);
    }

    /// <summary>Adds the hidden cell that is copied for each entry and, while no code fills the list, some examples.</summary>
    private void AddCells(LayoutLine line, LayoutLine cell, Entity list, in LineContext context)
    {
        var showsExamples = ShowsExamples || context.Scope is not { HasView: true };
        if (cell.Names.Length > 0)
            Build(cell, list, context).SetActive(false);
        for (var i = showsExamples ? LinePlaces.CountExamples(line, cell) : 0; i > 0; i--)
            Build(cell, list, context with { Scope = null });
    }

    private static Entity AddScrolledContent(Entity entity, LayoutLine line)
    {
        var content = new Entity("content", entity);
        var element = content.Add(new Element { Size = line.Size, Pivot = new Vector2(0, 1), AnchorMin = Vector2.Zero, AnchorMax = Vector2.One });
        element.AnchoredPosition = Vector2.Zero;
        entity.Add(new ScrollView { Content = element, IsVertical = line.Key("scroll") != "x" });
        return content;
    }
}
