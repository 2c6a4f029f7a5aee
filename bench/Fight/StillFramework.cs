using Game.Start;

namespace Fight;

/// <summary>The game's root, which does not start the game.</summary>
internal sealed class StillFramework : GameFramework
{
    protected override void OnStart() { }
}
