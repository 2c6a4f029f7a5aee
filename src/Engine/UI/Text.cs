using System.Numerics;
using Engine.Drawing;
using Engine.UI.Texts;

namespace Engine.UI;

public enum TextAlign
{
    Left,
    Center,
    Right,
}

public enum TextPlace
{
    Top,
    Middle,
    Bottom,
}

/// <summary>
/// Words in the rectangle of an element. Tags give a part of them a look of its own: <c>&lt;color=#ff8800&gt;</c>, <c>&lt;b&gt;</c>,
/// <c>&lt;size=30&gt;</c>, <c>&lt;link="id"&gt;</c>, each with its end tag.
/// </summary>
public class Text : Graphic
{
    internal const float SmallestSize = 22;

    private const float GroundOpacity = 0.72f;

    private string content = "";
    private string? labelKey;
    private int labelVersion = -1;
    private float size = 24;
    private float lineHeight;
    private bool wraps;
    private TextAlign align;
    private TextPlace place = TextPlace.Middle;
    private bool isRegularWeight;
    private MarkedText? words;
    private TextLines? lines;
    private bool arePlaced;
    private int linesVersion;

    /// <summary>The words; for a label, in the current language.</summary>
    public string Content
    {
        get
        {
            FollowLanguage();
            return content;
        }
        set
        {
            labelKey = null;
            Set(ref content, value ?? "");
        }
    }

    /// <summary>The key of a fixed text, which follows the language. Setting <see cref="Content"/> removes it.</summary>
    public string? LabelKey
    {
        get => labelKey;
        set => (labelKey, labelVersion) = (value, -1);
    }

    /// <summary>
    /// The size of the letters: the height of a capital, with room for letters that reach below the line. A single line that is too wide gets smaller, down
    /// to 22.
    /// </summary>
    public float Size
    {
        get => size;
        set => Set(ref size, value);
    }

    /// <summary>The distance between two lines; 0 chooses it by the size.</summary>
    public float LineHeight
    {
        get => lineHeight;
        set => Set(ref lineHeight, value);
    }

    public bool Wraps
    {
        get => wraps;
        set => Set(ref wraps, value);
    }

    public TextAlign Align
    {
        get => align;
        set => Set(ref align, value);
    }

    public TextPlace Place
    {
        get => place;
        set => Set(ref place, value);
    }

    /// <summary>The colour of the line around the letters; null for none.</summary>
    public Color? Outline { get; set; }

    /// <summary>Whether a dark plate lies behind the words, for texts over changing pictures.</summary>
    public bool HasGround { get; set; }

    public bool IsRegularWeight
    {
        get => isRegularWeight;
        set => Set(ref isRegularWeight, value);
    }

    /// <summary>The most lines to show; 0 for as many as fit.</summary>
    public int MostLines { get; set; }

    /// <summary>Whether the text scrolls and may be higher than its rectangle.</summary>
    public bool IsScrolled { get; set; }

    /// <summary>How many letters to show, for words that appear as they are spoken.</summary>
    public int ShownLetters { get; set; } = int.MaxValue;

    public int LetterCount => Words.Plain.Length;

    /// <summary>The angle by which the text is turned around the middle of its rectangle, in degrees counter-clockwise.</summary>
    public float Angle { get; set; }

    public float PreferredHeight => Lines.Height;

    internal TextLines Lines
    {
        get
        {
            FollowLanguage();
            if (lines != null && arePlaced && linesVersion == Runtime.Current.Interface.LanguageVersion)
                return lines;
            (lines ??= new TextLines()).Fill(this, Words, Element.Size);
            (arePlaced, linesVersion) = (true, Runtime.Current.Interface.LanguageVersion);
            return lines;
        }
    }

    private MarkedText Words
    {
        get
        {
            FollowLanguage();
            return words ??= new MarkedText(content, isPlain: false);
        }
    }

    protected internal override void OnCreated() => lines ??= new TextLines();

    internal override void OnResized() => arePlaced = false;

    internal override void Draw(Batch batch, in Matrix3x2 matrix, float opacity)
    {
        if (Lines.Runs.Count == 0)
            return;
        var box = Element.Local;
        var toScreen = Matrix3x2.CreateTranslation(box.Min) * matrix;
        if (Angle != 0)
            toScreen = Matrix3x2.CreateRotation(Angle * (MathF.PI / 180), box.Size / 2) * toScreen;
        if (HasGround && lines!.Ground is var ground)
            batch.Fill(toScreen, ground, TextStyle.Ink.WithAlpha(GroundOpacity * Color.A * opacity), ground.Height / 2);
        lines!.Draw(batch, toScreen, Faded(opacity), Outline, ShownLetters);
    }

    internal float WidthAt(float fontSize) => Words.Measure(fontSize, !isRegularWeight);

    internal void FollowLanguage()
    {
        if (labelKey == null || labelVersion == Runtime.Current.Interface.LanguageVersion)
            return;
        labelVersion = Runtime.Current.Interface.LanguageVersion;
        Set(ref content, Runtime.Current.Interface.FindText?.Invoke(labelKey) ?? content);
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        (words, arePlaced) = (null, false);
        if (EntityOrNull != null)
            Element.ChangedRoom();
    }
}
