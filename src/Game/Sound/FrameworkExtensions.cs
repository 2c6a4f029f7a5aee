namespace Game.Sound;

public static class FrameworkExtensions
{
    public static ASoundManager? GetSoundManager(this IPoolable obj) => obj.GetService<ASoundManager>();
}
