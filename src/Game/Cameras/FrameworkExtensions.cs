namespace Game.Cameras;

public static class FrameworkExtensions
{
    public static AGameCamera? GetGameCamera(this IPoolable obj) => obj.GetCamera() as AGameCamera;
}
