namespace Game.Play;

public static class FrameworkExtensions
{
    public static IGameFramework? GetGameFramework(this IPoolable obj) => obj.GetFramework() as IGameFramework;

    public static PlayMode? GetPlayMode(this IPoolable obj) => obj.GetMode<PlayMode>();
}
