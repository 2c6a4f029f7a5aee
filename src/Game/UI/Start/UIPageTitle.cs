using System.Numerics;
using Engine.UI;

namespace Game.UI.Start;

/// <summary>The title: shows how much of the game has been loaded, with a pig that runs ahead of the bar.</summary>
public sealed class UIPageTitle : UIPage
{
    private const float CatchUpPerSec = 6;
    private const float HopHeight = 10;
    private const float HopsPerSec = 3;

    public required Text msgText;
    public required Text progressText;
    public required Image progress;
    public required Element runner;

    private float target;
    private float shown;
    private Vector3 runnerStart;
    private float runnerWay;

    protected override void Init()
    {
        base.Init();
        progress.FillAmount = 0;
        var bar = progress.Entity.Get<Element>()!;
        runnerStart = runner.Transform.LocalPosition with { X = bar.Transform.LocalPosition.X + bar.Local.X };
        runnerWay = bar.Width;
    }

    protected override void Tick(float deltaTime)
    {
        var seconds = Runtime.Current.Clock.RealFrameTime;
        shown += (target - shown) * MathF.Min(1, seconds * CatchUpPerSec);
        progress.FillAmount = shown;
        var hop = target < 1 || target - shown > 0.01f ? MathF.Abs(MathF.Sin((float)Runtime.Current.Clock.RealTime * HopsPerSec * MathF.PI)) : 0;
        runner.Transform.LocalPosition = runnerStart + new Vector3(shown * runnerWay, hop * HopHeight, 0);
    }

    /// <summary>Shows what is being loaded, and how much of it is done. While nothing is done, the bar stays as it is.</summary>
    public void SetProgress(string message, int done, int total)
    {
        msgText.Content = message;
        if (done > 0 && total > 0)
        {
            progressText.Content = $"{done}/{total}";
            target = (float)done / total;
        }
        Entity.SetActive(true);
    }
}
