using System.Numerics;
using Game.Fights;
using Game.Fights.Characters.Heroes;
using Game.Play;
using Game.UI.Rooms;

namespace Game.Rooms.Tutorial;

/// <summary>Tells the player how to fire the large gun whenever the hero does not do so: stand still, or step closer.</summary>
public sealed class ATutorialFixedWeapon : SceneObject, IRoomSetupable, IRoomClearListener, IRoomFinishListener
{
    private const float PatienceSec = 1.5f;   // how long the hero may stand without firing before the player is told to step closer

    private UITutorialFixedWeapon? hint;
    private float standingSec;

    public Task RoomSetup()
    {
        hint = this.GetUIManager().FindObject<UITutorialFixedWeapon>();
        hint?.Close();
        return Task.CompletedTask;
    }

    public void OnRoomClear() => End();

    public void OnRoomFinish() => End();

    protected override void Tick(float deltaTime)
    {
        if (hint == null || this.GetPlayer() is not { } hero)
            return;
        var isNeeded = hero.GetFireState() != FireState.FixedFire;
        var isWaiting = isNeeded && hero.MoveInput == Vector3.Zero && this.GetMode<DungeonMode>()?.GetRoomState() == RoomState.Start;
        standingSec = isWaiting ? standingSec + deltaTime : 0;
        hint.Tell(tooFar: standingSec > PatienceSec);
        if (isNeeded == hint.Entity.ActiveSelf)
            return;
        if (isNeeded)
            hint.Open();
        else
            hint.Close();
    }

    private void End()
    {
        hint?.Close();
        hint = null;
    }
}
