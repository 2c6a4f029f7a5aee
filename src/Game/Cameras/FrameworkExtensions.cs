namespace Game.Cameras;

public static class FrameworkExtensions
{
    public static AGameCamera? GetGameCamera(this IPoolable obj) => obj.GetFramework()?.GetCamera() as AGameCamera;
}
