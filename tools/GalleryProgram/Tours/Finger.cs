/*
 * Feeds scripted input into the running game. Each entry of Commands reads its words from the
 * line, changes a state in runtime.Input and steps the runtime, so that the game runs with that
 * state before the next change. Places, control names and panel texts all end in Tap, while keys,
 * pad buttons and the stick share Hold. Both release what they pressed before they return, so the
 * next command starts with nothing held.
 */
using System.Numerics;
using Engine.Input;
using Engine.UI;

namespace GalleryProgram.Tours;

/// <summary>Commands of a tour for what players do with their hands.</summary>
internal sealed class Finger(Runtime runtime)
{
    public Dictionary<string, Action<ScriptLine>> Commands => new()
    {
        ["tap"] = line => Tap(PlaceOf(line)),
        ["point"] = line =>
        {
            runtime.Input.MoveTo(PlaceOf(line));
            runtime.Step(0.1);
        },
        ["drag"] = Drag,
        ["press"] = line => Press(line.Word(1)),
        ["panel"] = line => Tap(runtime.Interface.FindInPanels(line.TextFrom(1)) ?? throw new InvalidOperationException("No panel says so")),
        ["type"] = line =>
        {
            runtime.Input.Type(line.TextFrom(1));
            runtime.Step(0.1);
        },
        ["key"] = line => Hold(isDown => runtime.Input.Keys.Set(line.Choice<Key>(1), isDown), line.Number(2, 0.05f)),
        ["pad"] = line => Hold(isDown => runtime.Input.Pad.Set(line.Choice<PadButton>(1), isDown), line.Number(2, 0.05f)),
        ["stick"] = line => Hold(isDown => runtime.Input.LeftStick = isDown ? new Vector2(line.Number(1), line.Number(2)) : default, line.Number(3)),
        ["at"] = line => ListAt(PlaceOf(line)),
    };

    // In layout units from the upper left corner.
    private Vector2 PlaceOf(ScriptLine line, int word = 1) => new(line.Number(word), runtime.Screen.Height - line.Number(word + 1));

    /// <summary>
    /// Without the step in between, press and release would fall into the same frame.
    /// </summary>
    private void Tap(Vector2 place)
    {
        runtime.Input.Press(place);
        runtime.Step(0.1);
        runtime.Input.Release(place);
        runtime.Step(0.1);
    }

    // Drags from one place to another within half a second.
    private void Drag(ScriptLine line)
    {
        // On a screen 720 high, "drag 10 20 10 220" goes from (10, 700) to (10, 500), because
        // PlaceOf turns y around.
        var (from, to) = (PlaceOf(line), PlaceOf(line, 3));
        runtime.Input.Press(from);
        // Takes 31 frames: i = 0 stays at the start, i = 15 is halfway, and i = 30 reaches the end
        // just before the release.
        for (var i = 0; i <= 30; i++)
        {
            runtime.Step(1 / 60.0);
            runtime.Input.MoveTo(Vector2.Lerp(from, to, i / 30f));
        }
        runtime.Input.Release(to);
        runtime.Step(1 / 60.0);
    }

    private void Hold(Action<bool> set, double seconds)
    {
        set(true);
        runtime.Step(seconds);
        set(false);
        runtime.Step(0.05);
    }

    // Presses the visible control with this name, or with a widget of this name.
    private void Press(string name)
    {
        var controls = runtime.Scenes.FindAll<Control>().FindAll(one => one.IsLive && one.Entity.Get<Element>() != null);
        // A widget's control may just be called "button", so the parent's name counts too, and the
        // error lists the parent's name for those.
        if (controls.Find(one => one.Entity.Name == name || one.Entity.Parent?.Name == name)?.Entity is not { } control)
            throw new InvalidOperationException($"There is no such control, only {string.Join(", ", controls.Select(one => one.Entity.Name == "button" ? one.Entity.Parent?.Name : one.Entity.Name).Distinct())}");
        var place = control.Get<Element>()!.ScreenBox.Center;
        // Something in front only leads to a printed list; the tap still follows and hits whatever
        // lies there.
        if (!runtime.Interface.CanReach(control, place))
        {
            Console.WriteLine($"{name} cannot be reached; what lies there, from the back to the front:");
            ListAt(place);
        }
        Tap(place);
    }

    // Lists the elements at a place with their parents, so that they can be found in the layout.
    private void ListAt(Vector2 place)
    {
        foreach (var graphic in runtime.Scenes.FindAll<Graphic>().Where(one => one.IsLive && one.Element.ScreenBox.Contains(place)))
        {
            var path = graphic.Entity.Name;
            // Walks up to the root and puts each parent in front, which gives "root > parent >
            // graphic".
            for (var above = graphic.Entity.Parent; above != null; above = above.Parent)
                path = $"{above.Name} > {path}";
            Console.WriteLine($"{path}  {graphic.GetType().Name} {(graphic as Image)?.Sprite}");
        }
    }
}
