using System.Numerics;

namespace Game.Characters.Monsters;

/// <summary>Lets the camera show a boss before the fight begins.</summary>
internal sealed class BossEntrance(AMonster boss)
{
    private const float Middle = 1.6f;   // above its chest, since the camera looks a little lower

    private bool holdsCamera;

    public async Task Play(CancellationToken token)
    {
        boss.GetSoundManager()?.PlayBossBgm();
        if (boss.GetGameCamera() is not { } camera)
        {
            boss.Model?.Spawn();
            return;
        }
        (camera.hold, holdsCamera) = (true, true);
        var hasArrived = false;
        camera.MoveTo(boss.GetCenterPosition() + new Vector3(0, Middle, 0), duration: 1, wait: 0, () => hasArrived = true);
        await Wait.Until(() => hasArrived, token);
        boss.Model?.Spawn();
    }

    public void ReleaseCamera()
    {
        if (holdsCamera && boss.GetGameCamera() is { } camera)
            camera.hold = false;
        holdsCamera = false;
    }
}
