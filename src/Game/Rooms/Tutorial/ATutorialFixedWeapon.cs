using Game.Fights;
using Game.Fights.Characters.Heroes;
using Game.UI.Rooms;

namespace Game.Rooms.Tutorial;

/// <summary>Tells the player to stand still whenever the hero does not fire the big gun.</summary>
public sealed class ATutorialFixedWeapon : SceneObject, IRoomSetupable, IRoomClearListener, IRoomFinishListener
{
    private UITutorialFixedWeapon? hint;

    public Task RoomSetup()
    {
        hint = this.GetUIManager()?.FindObject<UITutorialFixedWeapon>();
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
