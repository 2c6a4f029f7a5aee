using Game.Start;

namespace Game.Tests;

/// <summary>A framework root that starts nothing by itself.</summary>
public sealed class TestFramework : GameFramework
{
    /// <summary>Stands in for the server that tells the time.</summary>
    public Task<DateTime?>? Time { get; set; }

    public void Change<TMode>()
        where TMode : ModeActivity, new() => ChangeMode<TMode>();

    protected override void OnStart() { }

    protected override Task<DateTime?> AskForTime() => Time ?? base.AskForTime();
}
