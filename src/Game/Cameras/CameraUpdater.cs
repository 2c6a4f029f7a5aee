namespace Game.Cameras;

/// <summary>Moves the camera as one kind of scene needs it. It sits on the camera's entity.</summary>
public abstract class CameraUpdater : SceneObject
{
    public abstract void SetUp();

    public abstract void UpdateCamera(float deltaTime);

    /// <summary>How much higher the window is than a wide one, 1 at least.</summary>
    internal static float Tallness => MathF.Max(1, Runtime.Current.Screen.Height / Screen.LeastHeight);

    protected AGameCamera? Rig => Entity.Get<AGameCamera>();
}
