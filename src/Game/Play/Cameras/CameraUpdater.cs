namespace Game.Play.Cameras;

/// <summary>Moves the camera as one kind of scene needs it. It sits on the camera's entity.</summary>
public abstract class CameraUpdater : SceneObject
{
    public abstract void SetUp();

    public abstract void UpdateCamera(float deltaTime);

    protected AGameCamera? Rig => Entity.Get<AGameCamera>();
}
