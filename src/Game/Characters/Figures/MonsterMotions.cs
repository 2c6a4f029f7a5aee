using Engine.Animation;
using Engine.Tweens;

namespace Game.Characters.Figures;

/// <summary>How monsters come, go, threaten and die. What walks, hops or flies differs only in its gait.</summary>
internal static class MonsterMotions
{
    private const float Unit = Engine.Drawing.SpriteRenderer.UnitSize;

    public static readonly Gait Walker = new(Strides.Idle(), Strides.Run(0.44f));
    public static readonly Gait Hopper = new(Breathe(0.9f), Hop(0.5f));
    public static readonly Gait Flyer = new(Hover(0.8f), Hover(0.6f));
    public static readonly Gait Glider = new(Sway(1.6f), Sway(1));
    public static readonly Gait Heavy = new(Breathe(1.6f), Stomp(0.7f));

    public static readonly Clip Pant = new Clip(1)
        .Move("", Channel.ScaleX, static time => 1 - (0.06f * MathF.Sin(time * MathF.Tau * 5)))
        .Move("", Channel.ScaleY, static time => 0.92f + (0.06f * MathF.Sin(time * MathF.Tau * 5)));

    public static readonly Clip Dazed = new Clip(1.8f)
        .Move("", Channel.Angle, Curves.Wave(12, waves: 3))
        .Event("AniEventEffect", "Effect/Dizzy", atSecond: 0);

    public static readonly Clip Bow = new Clip(1)
        .Move("", Channel.Angle, Curves.Points((0, 0), (0.25f, -28), (0.75f, -28), (1, 0)));

    /// <summary>Leans back and lifts a cup.</summary>
    public static readonly Clip TeaBreak = new Clip(1.2f)
        .Move("", Channel.Angle, Curves.Points((0, 0), (0.2f, 10), (0.85f, 10), (1, 0)))
        .Move("hand-front", Channel.Y, Curves.Points((0, 0), (0.3f, 14 * Unit), (0.8f, 14 * Unit), (1, 0)));

    /// <summary>Nobody can hurt it then.</summary>
    public static readonly Clip Hide = new Clip(1.6f)
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.1f, 0.72f), (0.9f, 0.72f), (1, 1)))
        .Event("AniEventStopTarget", atSecond: 0)
        .Event("AniEventStartTarget");

    public static readonly AnimatorController Boss = BuildBoss(Heavy);
    public static readonly AnimatorController FlyingBoss = BuildBoss(Flyer);

    /// <summary>How it stands and goes.</summary>
    internal sealed record Gait(Clip Idle, Clip Run);

    /// <param name="gait">how it stands and goes</param>
    /// <param name="rest">what it does after an attack, and the player's best moment</param>
    /// <param name="rushes">its attack is only over when it has come to the end of its way</param>
    public static AnimatorController Build(Gait gait, Clip? rest, bool rushes)
    {
        var controller = Add(new AnimatorController(), gait, Spawn(), Dead());
        if (rest == null)
            return controller.Then("Attack", "Idle", "AttackFinish").Then("AttackRush", "Idle");
        return controller.State("Rest", rest)
            .Then("Attack", rushes ? "Idle" : "Rest", "AttackFinish")
            .Then("AttackRush", "Rest")
            .Then("Rest", "Idle");
    }

    /// <summary>A boss is not to be seen until the camera has come to it.</summary>
    private static AnimatorController BuildBoss(Gait gait) => Add(new AnimatorController().State("Hidden", Hidden()), gait, Land(), BurstApart())
        .When("Hidden", "Spawn", "Spawn")
        .Then("Attack", "Idle", "AttackFinish")
        .Then("AttackRush", "Idle");

    private static AnimatorController Add(AnimatorController controller, Gait gait, Clip spawn, Clip dead) => controller
        .Parameter(ParameterKind.Float, "MoveSpeed")
        .Parameter(ParameterKind.Int, "AttackIndex")
        .Parameter(ParameterKind.Bool, "Crusher")
        .Parameter(ParameterKind.Trigger, "Attack", "AttackFinish", "AttackRush", "Dead", "Spawn", "NoSpawn")
        .State("Spawn", spawn)
        .State("Idle", gait.Idle)
        .State("Run", gait.Run)
        .State("Attack", Attack())
        .State("AttackRush", Rush())
        .State("Dead", dead)
        .When("", "Dead", "Dead")
        .When("Spawn", "Idle", "NoSpawn")
        .Then("Spawn", "Idle")
        .When("Idle", "Attack", "Attack")
        .When("Run", "Attack", "Attack")
        .When("Attack", "AttackRush", "AttackRush")
        .When("Idle", "AttackRush", "AttackRush")
        .When("Run", "AttackRush", "AttackRush")
        .When("Idle", "Run", new Condition("MoveSpeed", Comparison.Above, 0.1f))
        .When("Run", "Idle", new Condition("MoveSpeed", Comparison.Below, 0.1f));

    internal static Clip Hidden() => new Clip(1, loops: true)
        .Move("", Channel.ScaleX, Curves.Still(0))
        .Move("", Channel.ScaleY, Curves.Still(0));

    private static Clip Land() => new Clip(1.2f)
        .Move("", Channel.Y, Curves.Points(Ease.InQuad, (0, 6), (0.35f, 0), (1, 0)))
        .Move("", Channel.ScaleX, Curves.Points((0, 0.8f), (0.35f, 0.9f), (0.42f, 1.3f), (0.6f, 0.95f), (0.75f, 1)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1.2f), (0.35f, 1.1f), (0.42f, 0.7f), (0.6f, 1.06f), (0.75f, 1)))
        .Event("AniEventEffect", "Effect/Dust_Blast", atSecond: 0.42f)
        .Event("AniEventSpawned");

    private static Clip BurstApart() => new Clip(1.2f)
        .Move("", Channel.X, Curves.Wave(0.06f, waves: 14))
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.8f, 1.15f), (0.9f, 0)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.8f, 1.15f), (0.9f, 0)))
        .Event("AniEventEffect", "Effect/Small_Explosion", atSecond: 0.1f)
        .Event("AniEventEffect", "Effect/Small_Explosion", atSecond: 0.4f)
        .Event("AniEventEffect", "Effect/Small_Explosion", atSecond: 0.7f)
        .Event("AniEventEffect", "Effect/Bomb_Nuclear", atSecond: 0.95f)
        .Event("AniEventDead");

    internal static Clip Spawn() => new Clip(0.55f)
        .Move("", Channel.ScaleX, Curves.Points((0, 0.2f), (0.5f, 0.85f), (0.75f, 1.12f), (1, 1)))
        .Move("", Channel.ScaleY, Curves.Points((0, 0), (0.5f, 1.25f), (0.75f, 0.88f), (1, 1)))
        .Event("AniEventEffect", "Effect/Spawn", atSecond: 0)
        .Event("AniEventSpawned");

    // Half a second of drawing back tells the player that something comes; then it lets go and stays so until it is over.
    private static Clip Attack() => new Clip(0.8f)
        .Move("", Channel.Angle, Curves.Points((0, 0), (0.5f, 10), (0.6f, 11), (0.68f, -10), (1, -3)))
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.55f, 0.9f), (0.68f, 1.14f), (1, 1)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.55f, 1.1f), (0.68f, 0.88f), (1, 1)))
        .Move("face", Channel.ScaleY, Curves.Points((0, 1), (0.3f, 1.12f), (1, 1)))
        .Move("hand-front", Channel.Y, Curves.Points((0, 0), (0.55f, 8 * Unit), (0.68f, -2 * Unit), (1, 0)));

    private static Clip Rush() => new Clip(0.35f)
        .Move("", Channel.ScaleX, Curves.Points((0, 1.15f), (0.4f, 0.8f), (1, 1)))
        .Move("", Channel.ScaleY, Curves.Points((0, 0.9f), (0.4f, 1.15f), (1, 1)));

    // Thrown over its own middle, then gone in smoke. The last event gives the body back.
    internal static Clip Dead() => new Clip(0.5f)
        .Move("", Channel.Angle, Curves.Line(0, 90, Ease.OutQuad))
        .Move("", Channel.X, Curves.Line(0, 0.4f, Ease.OutQuad))
        .Move("", Channel.Y, Curves.Points((0, 0), (0.45f, 0.45f), (1, 0.15f)))
        .Move("", Channel.ScaleX, Curves.Points((0, 1.1f), (0.8f, 1), (1, 0)))
        .Move("", Channel.ScaleY, Curves.Points((0, 0.9f), (0.8f, 1), (1, 0)))
        .Event("AniEventEffect", "Effect/Smoke", atSecond: 0.42f)
        .Event("AniEventDead");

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

    private static Clip Stomp(float seconds) => new Clip(seconds, loops: true)
        .Move("", Channel.Angle, Curves.Wave(4))
        .Move("foot-front", Channel.Y, Curves.Steps(9 * Unit))
        .Move("foot-back", Channel.Y, Curves.Steps(9 * Unit, phase: 0.5f))
        .Move("", Channel.Y, static time => 3 * Unit * MathF.Abs(MathF.Sin(time * MathF.Tau)));
}
