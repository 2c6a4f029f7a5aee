namespace Game.Play;

public static class FrameworkExtensions
{
    public static IGameFramework? GetGameFramework(this IPoolable obj) => obj.GetFramework() as IGameFramework;

    /// <summary>The current mode if it is one in which the player has a hero.</summary>
    public static PlayMode? GetPlayMode(this IPoolable obj) => obj.GetMode<PlayMode>();
}
