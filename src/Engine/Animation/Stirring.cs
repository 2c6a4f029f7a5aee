namespace Engine.Animation;

/// <summary>
/// Small endless movements that make a place look alive. Each has a name, which a line of a layout uses as <c>moves=breathe</c>. These here
/// fit any view; the game adds its own.
/// </summary>
public sealed class Stirring
{
    private readonly Dictionary<string, AnimatorController> moves = [];
    private readonly List<(string Drawings, string Word)> habits = [];
    private float phase;

    internal Stirring()
    {
        Add("breathe", new Clip(2.6f, loops: true)
            .Move("", Channel.ScaleY, Curves.Wave(0.022f, around: 1)).Move("", Channel.ScaleX, Curves.Wave(-0.014f, around: 1)));
        Add("sway", new Clip(5.2f, loops: true).Move("", Channel.Angle, Curves.Wave(1.6f)));
        Add("nod", new Clip(3.4f, loops: true).Move("", Channel.Angle, Curves.Wave(4)));
        Add("turn", new Clip(32, loops: true).Move("", Channel.Angle, Curves.Line(0, -360)));
        Add("glow", new Clip(4, loops: true).Move("", Channel.Alpha, Curves.Points((0, 0.55f), (0.5f, 1), (1, 0.55f))));
        Add("twinkle", new Clip(7, loops: true).Move("", Channel.Alpha, Curves.Points((0.4f, 1), (0.5f, 0.15f), (0.6f, 1))));
        Add("blink", new Clip(4.6f, loops: true).Move("", Channel.Alpha, time => time > 0.965f ? 1 : 0));
        Add("fall", new Clip(5.5f, loops: true)   // distances are in layout units, so this movement only fits views, not figures in the world
            .Move("", Channel.X, Curves.Wave(36, waves: 2)).Move("", Channel.Y, Curves.Line(330, -560)).Move("", Channel.Angle, Curves.Wave(12))
            .Move("", Channel.Alpha, Curves.Points((0, 0), (0.1f, 1), (0.75f, 1), (1, 0))));
        var call = Curves.Points((0, 1), (0.06f, 1.16f), (0.13f, 0.96f), (0.19f, 1));
        Add("call", new Clip(3.2f, loops: true).Move("", Channel.ScaleX, call).Move("", Channel.ScaleY, call));
    }

    public void Add(string word, Clip clip) => moves[word] = new AnimatorController().State("Stir", clip);

    public bool Knows(string word) => moves.ContainsKey(word);

    /// <summary>Gives a movement to every drawing whose name begins with the given text, in all layouts that don't choose another movement.</summary>
    public void AddHabit(string drawings, string word) => habits.Add((drawings, word));

    public string? HabitOf(string drawing)
    {
        foreach (var (drawings, word) in habits)
        {
            if (drawing.StartsWith(drawings, StringComparison.Ordinal))
                return word;
        }
        return null;
    }

    /// <summary>Lets the entity move from now on. Movements with the same phase, from 0 to 1, keep step.</summary>
    public Animator Move(Entity entity, string word, float phase) => entity.Add(new Animator { Controller = moves[word], Phase = phase });

    /// <summary>A phase far from the last ones, so that neighbours don't move in step.</summary>
    public float NextPhase() => phase = (phase + 0.618f) % 1;
}
