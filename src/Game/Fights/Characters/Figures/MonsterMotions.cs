using Engine.Animation;

namespace Game.Fights.Characters.Figures;

/// <summary>Makes the animator controllers of monsters: how they appear, and what leads from one clip to the next.</summary>
internal static class MonsterMotions
{
    private const float Unit = Engine.Drawing.SpriteRenderer.UnitSize;
    private const float BossThreat = 1.6f;

    public static readonly Gait Walker = new(Strides.Idle(), Strides.Run(0.44f));
    public static readonly Gait Hopper = new(Breathe(0.9f), Hop(0.5f));
    public static readonly Gait Flyer = new(Hover(0.8f), Hover(0.6f));
    public static readonly Gait Glider = new(Sway(1.6f), Sway(1));
    public static readonly Gait Heavy = new(Breathe(1.6f), Stomp(0.7f));
    public static readonly Gait Planted = new(Nod(1.8f), Nod(0.5f));
    public static readonly Gait Sitter = new(Flat(), Hop(0.5f));

    internal sealed record Gait(Clip Idle, Clip Run);

    /// <param name="Gait">how it stands and walks</param>
    /// <param name="Attacks">one for each weapon</param>
    /// <param name="Dead">how it dies</param>
    /// <param name="Charge">how it runs at the hero with its first weapon, if it does</param>
    /// <param name="Rest">what it does after an attack with its first weapon</param>
    /// <param name="Arrival">only for bosses: it stays hidden until the camera has reached it, and can lose its temper</param>
    /// <param name="Open">only for bosses: how it recovers from an attack</param>
    /// <param name="Hunt">how it looks while it follows the hero out of reach; without this clip it hangs in the air</param>
    internal sealed record Moves(Gait Gait, Clip[] Attacks, Clip Dead, Clip? Charge = null, Clip? Rest = null, Clip? Arrival = null, Clip? Open = null, Clip? Hunt = null);

    private static readonly Condition isOpen = new("Open", Comparison.Above, 0.5f);

    public static AnimatorController Build(Moves moves)
    {
        var controller = new AnimatorController()
            .Parameter(ModelAnimParams.MoveSpeed, ModelAnimParams.AttackIndex, ModelAnimParams.Open, "Crusher")
            .Trigger(ModelAnimParams.Attack, ModelAnimParams.AttackFinish, ModelAnimParams.AttackRush, ModelAnimParams.Dead, ModelAnimParams.Spawn, ModelAnimParams.NoSpawn, ModelAnimParams.Enrage);
        if (moves.Arrival != null)
            controller.State("Hidden", Hidden());
        controller
            .State("Spawn", moves.Arrival ?? Spawn())
            .State("Idle", moves.Gait.Idle)
            .State("Run", moves.Gait.Run)
            .State("AttackRush", Rush())
            .State("Dead", moves.Dead)
            .When("", "Dead", "Dead")
            .Then("Spawn", "Idle");
        if (moves.Arrival != null)
            controller.State("Enrage", Enrage()).When("Hidden", "Spawn", "Spawn").When("", "Enrage", "Enrage").Then("Enrage", "Idle");
        else
            controller.When("Spawn", "Idle", "NoSpawn");
        if (moves.Open != null)
            controller.State("Open", moves.Open).When("Idle", "Open", isOpen).When("Run", "Open", isOpen).When("Open", "Idle", new Condition("Open", Comparison.Below, 0.5f));
        controller.State("Crusher", moves.Hunt ?? Hang()).When("Crusher", "AttackRush", new Condition("Crusher", Comparison.Below, 0.5f));
        var afterwards = moves.Rest == null ? "Idle" : "Rest";
        if (moves.Rest != null)
            controller.State("Rest", moves.Rest).Then("Rest", "Idle");
        if (moves.Charge != null)
            controller.State("Charge", moves.Charge).When("Charge", "AttackRush", "AttackRush").Then("Charge", "Idle");
        for (var i = moves.Attacks.Length - 1; i > 0; i--)   // attack 0 is added below, because it also serves weapons without an attack clip
            AddAttack(controller, $"Attack{i}", Threat(i), "Idle", "Attack", new Condition("AttackIndex", Comparison.Equal, i));
        AddAttack(controller, "Attack", Threat(0), moves.Charge == null ? afterwards : "Charge", "Attack");
        return controller
            .When("Idle", "AttackRush", "AttackRush")
            .When("Run", "AttackRush", "AttackRush")
            .Then("AttackRush", afterwards)
            .When("Idle", "Run", new Condition("MoveSpeed", Comparison.Above, 0.1f))
            .When("Run", "Idle", new Condition("MoveSpeed", Comparison.Below, 0.1f));

        // The clip that announces an attack. It is slower for bosses, so that the player has more time.
        Clip Threat(int attack) => moves.Arrival == null ? moves.Attacks[attack] : Slowly(moves.Attacks[attack]);
    }

    private static Clip Slowly(Clip clip)
    {
        var slow = new Clip(clip.Seconds * BossThreat, clip.Loops);
        foreach (var (part, channel, curve) in clip.Tracks)
            slow.Move(part, channel, curve);
        foreach (var (second, method, argument) in clip.Events)
            slow.Event(method, argument, second * BossThreat);
        return slow;
    }

    private static void AddAttack(AnimatorController controller, string name, Clip clip, string next, params Condition[] conditions) => controller
        .State(name, clip)
        .When("Idle", name, conditions)
        .When("Run", name, conditions)
        .When(name, "AttackRush", "AttackRush")
        .When(name, "Crusher", new Condition("Crusher", Comparison.Above, 0.5f))
        .Then(name, next, "AttackFinish");

    /// <summary>Turns a figure round its middle, which lies at a height above its feet.</summary>
    internal static Clip TurnRound(this Clip clip, float height, Curve degrees) => clip
        .Move("", Channel.Angle, degrees)
        .Move("", Channel.X, time => height * MathF.Sin(degrees(time) * MathF.Tau / 360))
        .Move("", Channel.Y, time => height * (1 - MathF.Cos(degrees(time) * MathF.Tau / 360)));

    internal static Clip Hidden() => new Clip(1, loops: true)
        .Move("", Channel.ScaleX, Curves.Still(0))
        .Move("", Channel.ScaleY, Curves.Still(0));

    internal static Clip Spawn() => new Clip(0.55f)
        .Move("", Channel.ScaleX, Curves.Points((0, 0.2f), (0.5f, 0.85f), (0.75f, 1.12f), (1, 1)))
        .Move("", Channel.ScaleY, Curves.Points((0, 0), (0.5f, 1.25f), (0.75f, 0.88f), (1, 1)))
        .Event("AniEventEffect", "Effect/Spawn", atSecond: 0)
        .Event("AniEventSpawned");

    private static Clip Rush() => new Clip(0.35f)
        .Move("", Channel.ScaleX, Curves.Points((0, 1.15f), (0.4f, 0.8f), (1, 1)))
        .Move("", Channel.ScaleY, Curves.Points((0, 0.9f), (0.4f, 1.15f), (1, 1)));

    private static Clip Enrage() => new Clip(1.3f)
        .Move("", Channel.X, Curves.Wave(0.07f, waves: 16))
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.2f, 0.9f), (0.35f, 1.25f), (0.85f, 1.2f), (1, 1)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.2f, 0.8f), (0.35f, 1.25f), (0.85f, 1.2f), (1, 1)))
        .Event("AniEventEffect", "Effect/Dust_Blast", atSecond: 0.35f);

    // The monster hangs in the air until it comes down on the hero.
    private static Clip Hang() => new Clip(0.4f, loops: true)
        .Move("", Channel.Y, static time => (60 + (4 * MathF.Sin(time * MathF.Tau))) * Unit)
        .Move("", Channel.Angle, Curves.Wave(3))
        .Move("", Channel.ScaleY, Curves.Still(1.08f));

    // A monster in disguise lies flat on the floor, like a thing, until it attacks.
    private static Clip Flat() => new Clip(2, loops: true)
        .Move("", Channel.ScaleX, Curves.Still(1.15f))
        .Move("", Channel.ScaleY, Curves.Still(0.42f));

    private static Clip Breathe(float seconds) => new Clip(seconds, loops: true)
        .Move("", Channel.ScaleX, static time => 1 - (0.03f * MathF.Sin(time * MathF.Tau)))
        .Move("", Channel.ScaleY, static time => 1 + (0.03f * MathF.Sin(time * MathF.Tau)));

    private static Clip Hop(float seconds) => new Clip(seconds, loops: true)
        .Move("", Channel.Y, Curves.Points((0, 0), (0.2f, 0), (0.55f, 20 * Unit), (0.9f, 0), (1, 0)))
        .Move("", Channel.ScaleX, Curves.Points((0, 1.12f), (0.2f, 1.12f), (0.5f, 0.88f), (0.9f, 1), (1, 1.12f)))
        .Move("", Channel.ScaleY, Curves.Points((0, 0.86f), (0.2f, 0.86f), (0.5f, 1.14f), (0.9f, 1), (1, 0.86f)));

    private static Clip Hover(float seconds) => new Clip(seconds, loops: true)
        .Move("", Channel.Y, Curves.Wave(5 * Unit))
        .Move("wing-front", Channel.Angle, Curves.Wave(24, waves: MathF.Round(12 * seconds)))
        .Move("wing-back", Channel.Angle, Curves.Wave(24, phase: 0.5f, waves: MathF.Round(12 * seconds)));

    private static Clip Sway(float seconds) => new Clip(seconds, loops: true)
        .Move("", Channel.Y, Curves.Wave(4 * Unit))
        .Move("", Channel.Angle, Curves.Wave(5, phase: 0.25f));

    // The monster stands in the earth up to its chest and nods.
    private static Clip Nod(float seconds)
    {
        var clip = new Clip(seconds, loops: true)
            .Move("mound", Channel.ScaleX, static time => 1 + (0.05f * MathF.Sin(time * MathF.Tau)))
            .Move("weapon", Channel.Y, Curves.Wave(2 * Unit));
        foreach (var part in new[] { "head", "face", "hat" })
            clip.Move(part, Channel.Angle, Curves.Wave(5, phase: 0.25f)).Move(part, Channel.Y, Curves.Wave(3 * Unit));
        return clip;
    }

    private static Clip Stomp(float seconds) => new Clip(seconds, loops: true)
        .Move("", Channel.Angle, Curves.Wave(4))
        .Move("foot-front", Channel.Y, Curves.Steps(9 * Unit))
        .Move("foot-back", Channel.Y, Curves.Steps(9 * Unit, phase: 0.5f))
        .Move("", Channel.Y, static time => 3 * Unit * MathF.Abs(MathF.Sin(time * MathF.Tau)));
}
