namespace Game.Cameras;

/// <summary>Where the camera looks until the hero lands.</summary>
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
