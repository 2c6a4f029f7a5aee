namespace Game.Cameras;

/// <summary>A place in a room that the camera shows for a moment after the hero has taken off in a helicopter.</summary>
public sealed class ACameraFocus : SceneObject
{
    private const float MoveSec = 1;
    private const float StaySec = 1;

    public async Task Focus()
    {
        if (this.GetGameCamera() is not { } camera)
            return;
        var hasArrived = false;
        camera.MoveTo(Transform.Position, MoveSec, StaySec, () => hasArrived = true);
        await Wait.Until(() => hasArrived, GetCancellationToken());
    }
}
