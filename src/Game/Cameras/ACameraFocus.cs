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
        var isSeen = false;
        camera.hold = true;   // the camera would otherwise go back to the hero as soon as it has arrived
        try
        {
            camera.MoveTo(Transform.Position, MoveSec, StaySec, () => isSeen = true);
            await Wait.Until(() => isSeen, GetCancellationToken());
        }
        finally
        {
            camera.hold = false;
        }
    }
}
