using Game.Start;

namespace AutoPlayer;

/// <summary>The root of the framework, without starting the game: for programs that play or show only a part of it.</summary>
public sealed class StillFramework : GameFramework
{
    protected override void OnStart() { }
}
