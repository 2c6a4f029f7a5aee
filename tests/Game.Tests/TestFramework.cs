using Game.Start;

namespace Game.Tests;

/// <summary>The root of the framework, without starting the game.</summary>
public sealed class TestFramework : GameFramework
{
    /// <summary>The answer of the server that tells the time; null for none.</summary>
    public Task<DateTime?>? Time { get; set; }

    public void Change<TMode>()
        where TMode : ModeActivity, new() => ChangeMode<TMode>();

    protected override void OnStart() { }

    protected override Task<DateTime?> AskForTime() => Time ?? base.AskForTime();
}
