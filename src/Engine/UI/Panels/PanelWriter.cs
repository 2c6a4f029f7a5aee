using System.Numerics;

namespace Engine.UI.Panels;

/// <summary>
/// Adds the controls of a panel one after another. Each returns at once whether it was used: <c>if (panel.Button("Rich")) …</c>. Lengths
/// are screen units divided by <see cref="Scale"/>; y points down from the upper left corner.
/// </summary>
public sealed class PanelWriter
{
    private readonly PanelLayer layer;
    private readonly Stack<PanelNode> open = new();
    private int controls;

    internal PanelWriter(PanelLayer layer, TesterPanel owner) => (this.layer, Owner) = (layer, owner);

    public float Scale { get; set; } = 1;

    /// <summary>Multiplied with the colours of the following controls.</summary>
    public Color Tint { get; set; } = Color.White;

    /// <summary>When false, the following controls are grey and cannot be used.</summary>
    public bool IsEnabled { get; set; } = true;

    public float Width => Runtime.Current.Screen.Width / Scale;

    public float Height => Runtime.Current.Screen.Height / Scale;

    internal TesterPanel Owner { get; }

    internal List<(Rect Place, PanelNode Node)> Areas { get; } = [];

    /// <summary>A part of the screen in which controls are placed below each other. End it with <c>using</c>, like rows, columns and scrolls.</summary>
    public Group Area(Rect place, PanelStyle? background = null)
    {
        var area = new PanelNode(PanelNodeKind.Column) { Style = background ?? PanelStyle.Label, Tint = Tint };
        Areas.Add((place, area));
        open.Push(area);
        return new Group(this);
    }

    public Group Row(float height = 0) => Begin(new PanelNode(PanelNodeKind.Row) { Wanted = new Vector2(0, height), Stretches = true });

    public Group Column(float width = 0) => Begin(new PanelNode(PanelNodeKind.Column) { Wanted = new Vector2(width, 0), Stretches = true });

    /// <summary>
    /// A scrolled group for content that needs more room. <paramref name="position"/> is 0,0 at the upper left; set it to scroll. Values
    /// beyond the end scroll to the end.
    /// </summary>
    public Group Scroll(ref Vector2 position, float height = 0)
    {
        var id = controls++;
        position = layer.Scroll(Owner, id, position);
        return Begin(new PanelNode(PanelNodeKind.Scroll) { Id = id, Offset = position, Wanted = new Vector2(0, height), Stretches = true });
    }

    public void Space(float size) => Add(new PanelNode(PanelNodeKind.Space) { Wanted = new Vector2(size) });

    /// <summary>An empty space that takes all room that is left.</summary>
    public void FlexibleSpace() => Add(new PanelNode(PanelNodeKind.Space) { Stretches = true });

    public void Label(string text, PanelStyle? style = null, float width = 0) => Show(text, style ?? PanelStyle.Label, width);

    public void Box(string text, PanelStyle? style = null) => Show(text, style ?? PanelStyle.Box, width: 0);

    public bool Button(string text, PanelStyle? style = null, float width = 0) => Press(text, style ?? PanelStyle.Button, width);

    /// <summary>A check box. Returns its new state.</summary>
    public bool Toggle(bool isOn, string text, PanelStyle? style = null, float width = 0) =>
        isOn != Press((isOn ? "☑ " : "☐ ") + text, style ?? PanelStyle.Label, width);

    /// <summary>A text field. Returns its current text.</summary>
    public string TextField(string text, PanelStyle? style = null)
    {
        var id = controls++;
        text = layer.Write(Owner, id, text);
        var isWritten = layer.IsWriting(Owner, id);
        Add(new PanelNode(PanelNodeKind.Control)
        {
            Id = id,
            Text = isWritten ? text + "|" : text,
            Style = (style ?? PanelStyle.Field) with { HasTags = false },
            Stretches = true,
            IsField = true,
            IsEnabled = IsEnabled,
            Tint = Tint,
        });
        return text;
    }

    /// <summary>Lets the keyboard write in the field before this call, as if the player had pressed it.</summary>
    public void WriteHere() => layer.WriteIn(Owner, controls - 1);

    /// <summary>Buttons in rows, of which one is selected. Returns the index of the selected one.</summary>
    public int SelectionGrid(int selected, IReadOnlyList<string> texts, int perRow, PanelStyle? style = null)
    {
        for (var start = 0; start < texts.Count; start += perRow)
        {
            using (Row())
            {
                for (var i = start; i < start + perRow; i++)
                {
                    if (i >= texts.Count)
                    {
                        Label("");   // fills the last row, so that its buttons are as wide as those above
                        continue;
                    }
                    var button = style ?? PanelStyle.Button;
                    selected = Press(texts[i], i == selected ? button with { Background = Color.Parse("#3fa56a") } : button, 0) ? i : selected;
                }
            }
        }
        return selected;
    }

    private Group Begin(PanelNode group)
    {
        Add(group);
        open.Push(group);
        return new Group(this);
    }

    private void Show(string text, PanelStyle style, float width) =>
        Add(new PanelNode(PanelNodeKind.Control) { Text = text, Style = style, Wanted = new Vector2(width, 0), Stretches = true, IsEnabled = IsEnabled, Tint = Tint });

    private bool Press(string text, PanelStyle style, float width)
    {
        var id = controls++;
        Add(new PanelNode(PanelNodeKind.Control) { Id = id, Text = text, Style = style, Wanted = new Vector2(width, 0), Stretches = true, IsEnabled = IsEnabled, Tint = Tint });
        return IsEnabled && layer.WasPressed(Owner, id);
    }

    private void Add(PanelNode node)
    {
        if (open.Count == 0)
            throw new InvalidOperationException($"{Owner.GetType().Name} writes outside an area: begin one with 'using (panel.Area(…))'");
        open.Peek().Children.Add(node);
    }

    /// <summary>Ends the group when it is disposed.</summary>
    public readonly ref struct Group(PanelWriter writer)
    {
        public void Dispose() => writer.open.Pop();
    }
}
