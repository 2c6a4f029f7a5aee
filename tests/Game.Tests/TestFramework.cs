using Game.Start;

namespace Game.Tests;

/// <summary>A framework root that starts nothing by itself.</summary>
public sealed class TestFramework : GameFramework
{
    public void Change<TMode>()
        where TMode : ModeActivity, new() => ChangeMode<TMode>();

    protected override void OnStart() { }
}
