namespace Game.Cameras;

/// <summary>Base of the camera rigs. Each moves the camera in the way that one kind of scene needs, and sits on the camera's entity.</summary>
public abstract class CameraUpdater : SceneObject
{
    public abstract void SetUp();

    public abstract void UpdateCamera(float deltaTime);

    /// <summary>The height of the window as a multiple of that of a wide window, at least 1.</summary>
    internal static float Tallness => MathF.Max(1, Runtime.Current.Screen.Height / Screen.LeastHeight);

    protected AGameCamera? Rig => Entity.Get<AGameCamera>();
}
