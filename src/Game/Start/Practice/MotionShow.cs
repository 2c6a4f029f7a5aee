using System.Numerics;
using Engine.Animation;
using Engine.Drawing;

namespace Game.Start.Practice;

/// <summary>Plays all animations of a figure one after the other, for people who draw or animate it.</summary>
internal sealed class MotionShow : Component
{
    private const float LongestSec = 1.5f;
    private const float Height = 1.4f;   // half the height of the picture, in units
    private const float BossHeight = 3;

    public required string Template { get; init; }

    private Animator? animator;
    private IEnumerator<string>? states;
    private float seconds;

    protected override void OnStart()
    {
        if (Runtime.Current.Assets.TryBuild(Template) is not { } figure)
            return;
        figure.SetParent(Entity);
        animator = figure.GetInChildren<Animator>();
        states = animator?.Controller.States.Keys.Where(IsWorthIt).Append("Dead").ToList().GetEnumerator();
        var (camera, height) = (new Entity("Camera", Entity), Template.StartsWith("Boss/", StringComparison.Ordinal) ? BossHeight : Height);
        camera.Transform.Position = new Vector3(0, height * 0.7f, -10);
        camera.Add(new Camera { OrthographicSize = height, Background = Color.Parse("#837aa8") });
        Next();
    }

    protected override void OnFrame(float frameTime)
    {
        seconds += frameTime;
        if (seconds > LongestSec || animator?.IsAtEnd == true)
            Next();
    }

    // Whether the animation of a state is worth showing by itself. The other states follow from these.
    private static bool IsWorthIt(string state) => state.StartsWith("Attack", StringComparison.Ordinal) ? state != "AttackRush" : state is "Charge" or "Rest" or "Enrage" or "Dig";

    private void Next()
    {
        seconds = 0;
        if (states?.MoveNext() == true)
            animator?.Play(states.Current);
    }
}
