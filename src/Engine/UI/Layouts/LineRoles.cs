using System.Numerics;
using Engine.Input;

namespace Engine.UI.Layouts;

/// <summary>Adds the components for a line's <c>role</c>, <c>press</c>, <c>mask</c> and <c>value</c>.</summary>
internal static class LineRoles
{
    public static LineContext Add(Entity entity, LayoutLine line, LayoutLine widget, Type? wanted, LineContext context)
    {
        if (line.Has("mask") || line.Has("scroll"))
            entity.Add(new Mask { CornerRadius = line.Value("mask", 0), Overhang = line.Value("overhang", 0) });
        if (line.Has("pop"))
            entity.Add(new PopUp());
        Stir(entity, line);
        var role = line.Key("role") ?? widget.Key("role");
        if (role is "toggle" or "tab" || line.Has("value"))
            context = context with { IsOn = line.Key("value") != "0" };
        switch (role)
        {
            case "toggle" or "tab":
                var toggle = wanted?.IsSubclassOf(typeof(Toggle)) == true ? (Toggle)Activator.CreateInstance(wanted)! : new Toggle();
                toggle.GroupName = line.Key("group") ?? widget.Key("group");
                toggle.IsTab = role == "tab";
                context = context with { Toggle = entity.Add(toggle) };
                break;
            case "slider":
                entity.Add(new Slider()).SetSilently(line.Value("value", 1));
                break;
            case "scrollbar":
                entity.Add(new ScrollBar());
                break;
            case "drag":
                entity.Add(new PressArea());
                break;
            case "button":   // added now, or the view's field would find no button here and get another one inside this element
                entity.Add(wanted is { IsAbstract: false } && wanted.IsSubclassOf(typeof(Control)) ? (Control)Activator.CreateInstance(wanted)! : new Button());
                break;
        }
        if ((line.Key("press") ?? widget.Key("press")) is { } press)
            AddPress(entity, press);
        if (line.Has("costly") || widget.Has("costly"))
            entity.GetOrAdd<Button>().IsCostly = true;
        var (keys, pad, mouse) = (Read<Key>(line, widget, "keys"), Read<PadButton>(line, widget, "pad"), Read<MouseButton>(line, widget, "mouse"));
        if (keys.Length + pad.Length + mouse.Length > 0)
            entity.Add(new Shortcut { Keys = keys, Buttons = pad, MouseButtons = mouse });
        return context;
    }

    private static void AddPress(Entity entity, string press)
    {
        var (method, word) = press.Split(':') is [var first, var second] ? (first, second) : (press, null);
        entity.GetOrAdd<Button>().Clicked += () => ViewRoot.Call(entity, method, word);
    }

    private static T[] Read<T>(LayoutLine line, LayoutLine widget, string key)
        where T : struct, Enum
    {
        if ((line.Key(key) ?? widget.Key(key)) is not { } names)
            return [];
        var found = new List<T>();
        foreach (var name in names.Split(','))
        {
            if (Enum.TryParse<T>(name, out var value))
                found.Add(value);
            else
                Log.Error($"{line.Place}: there is no {typeof(T).Name} '{name}'");
        }
        return [.. found];
    }

    private static void Stir(Entity entity, LayoutLine line)
    {
        const string Breathe = "breathe";
        var stirring = Runtime.Current.Stirring;
        // Sprites and art move in their usual way unless they have a name: then they belong to the code of their view, which may move them in other ways.
        var move = line.Key("moves") ?? (line.Names.Length == 0 && line.Kind is "sprite" or "art" ? stirring.HabitOf(line.Sprite) : null);
        if (move is null or "-")
            return;
        if (!stirring.Knows(move))
        {
            Log.Error($"{line.Place}: nothing moves like '{move}'");
            return;
        }
        if (move == Breathe && line.Kind == "sprite")
            entity.Get<Element>()!.Pivot = new Vector2(0.5f, 0);   // a breathing figure stretches from its lower edge, so that its feet stay on the ground
        stirring.Move(entity, move, stirring.NextPhase());
    }
}
