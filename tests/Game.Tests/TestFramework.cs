namespace Game.Tests;

/// <summary>A framework root that starts nothing by itself.</summary>
public sealed class TestFramework : Framework
{
    public bool HasStarted { get; private set; }

    public void Change<TMode>()
        where TMode : ModeActivity, new() => ChangeMode<TMode>();

    protected override void OnStart() => HasStarted = true;
}
