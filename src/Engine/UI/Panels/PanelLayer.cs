using System.Numerics;
using Engine.Drawing;
using Engine.Input;

namespace Engine.UI.Panels;

/// <summary>Runs all open panels in each frame, draws them above the views, and tells them at once what was pressed.</summary>
internal sealed class PanelLayer(InputDevices input)
{
    private const float WheelStep = 60;

    private readonly List<TesterPanel> open = [];
    private readonly List<PanelWriter> written = [];   // the open panels as they are on the screen now
    private Target pressed;
    private Target writing;
    private Target scrolled;
    private Vector2 scrollBy;
    private Vector2 scrollRoom;
    private Repeater<bool> erasing;
    private bool erases;

    /// <summary>Whether the keyboard writes in a text field of a panel.</summary>
    public bool HasKeyboard => writing.Panel is { } panel && open.Contains(panel);   // the panel may have closed in the same frame in which its field was pressed

    /// <summary>Whether a panel waits for an answer, so that keys have no other effect.</summary>
    public bool HasQuestion => open.Exists(static panel => panel.IsQuestion);

    public void Add(TesterPanel panel) => open.Add(panel);

    public void WriteIn(TesterPanel panel, int id) => writing = new Target(panel, id);

    public void Remove(TesterPanel panel)
    {
        open.Remove(panel);
        if (writing.Panel == panel)
            writing = default;
    }

    public bool Holds(Vector2 screenPoint)
    {
        foreach (var writer in written)
        {
            var point = ToPanel(writer, screenPoint);
            if (writer.Areas.Exists(area => area.Node.Holds(point)))
                return true;
        }
        return false;
    }

    public Vector2? Find(string text)
    {
        foreach (var writer in written)
        {
            foreach (var (_, area) in writer.Areas)
            {
                if (area.Find(text) is { } node)
                    return new Vector2(node.Place.Center.X * writer.Scale, Runtime.Current.Screen.Height - (node.Place.Center.Y * writer.Scale));
            }
        }
        return null;
    }

    public void Press(Vector2 screenPoint)
    {
        var (writer, node) = Find(screenPoint, isScroll: false);
        pressed = node == null ? default : new Target(writer!.Owner, node.Id);
        writing = node is { IsField: true } ? pressed : default;
    }

    public void TurnWheel(Vector2 screenPoint, Vector2 notches)
    {
        var (writer, node) = Find(screenPoint, isScroll: true);
        if (node == null)
            return;
        scrolled = new Target(writer!.Owner, node.Id);
        scrollBy = new Vector2(notches.X, -notches.Y) * WheelStep;
        scrollRoom = node.Content - node.Place.Size;
    }

    /// <summary>Lets all open panels describe their content anew, at the end of each frame.</summary>
    public void Run(float seconds)
    {
        if (open.Count == 0 && written.Count == 0)
            return;
        written.Clear();
        erases = erasing.Counts(HasKeyboard && (input.Keys.IsDown(Key.Backspace) || input.Keys.WentDown(Key.Backspace)), seconds);
        for (var i = 0; i < open.Count; i++)
        {
            var writer = new PanelWriter(this, open[i]);
            open[i].Guard(panel => ((TesterPanel)panel).Write(writer));
            foreach (var (place, node) in writer.Areas)
                node.Arrange(place);
            written.Add(writer);
        }
        (pressed, scrolled) = (default, default);
        if (!input.Keys.WentDown(Key.Escape))
            return;
        writing = default;
        open.FindLast(static panel => panel.IsQuestion)?.Entity.Destroy();
    }

    public bool WasPressed(TesterPanel panel, int id) => pressed == new Target(panel, id);

    public bool IsWriting(TesterPanel panel, int id) => writing == new Target(panel, id);

    public Vector2 Scroll(TesterPanel panel, int id, Vector2 position)
    {
        if (scrolled != new Target(panel, id))
            return position;
        var end = Vector2.Max(Vector2.Zero, scrollRoom);
        return Vector2.Clamp(Vector2.Min(position, end) + scrollBy, Vector2.Zero, end);
    }

    public string Write(TesterPanel panel, int id, string text)
    {
        if (!IsWriting(panel, id))
            return text;
        text += input.Typed;
        if (erases && text.Length > 0)
            text = text[..^1];
        if (input.Keys.WentDown(Key.Enter))
            writing = default;
        return text;
    }

    public void Draw(Batch batch)
    {
        foreach (var writer in written)
        {
            // Panels have their origin in the upper left corner, with y pointing down.
            var toScreen = new Matrix3x2(writer.Scale, 0, 0, writer.Scale, 0, Runtime.Current.Screen.Height);
            foreach (var (_, node) in writer.Areas)
                PanelPainter.Draw(batch, toScreen, node);
        }
    }

    private static Vector2 ToPanel(PanelWriter writer, Vector2 screenPoint) =>
        new Vector2(screenPoint.X, Runtime.Current.Screen.Height - screenPoint.Y) / writer.Scale;

    private (PanelWriter?, PanelNode?) Find(Vector2 screenPoint, bool isScroll)
    {
        for (var i = written.Count - 1; i >= 0; i--)
        {
            var point = ToPanel(written[i], screenPoint);
            for (var area = written[i].Areas.Count - 1; area >= 0; area--)
            {
                if (written[i].Areas[area].Node.FindAt(point, isScroll) is { } node)
                    return (written[i], node);
            }
        }
        return default;
    }

    private readonly record struct Target(TesterPanel? Panel, int Id);
}
