using Game.UI.Rooms;

namespace Game.Rooms.Tutorial;

/// <summary>Tells a new player that the hero can break urns to get gold.</summary>
public sealed class ATutorialWeapon : SceneObject, IRoomSetupable, IRoomStartListener, IRoomClearListener
{
    private UITutorialWeapon? hint;

    public Task RoomSetup()
    {
        if (DataBase.Current.GetRecord().GetRecord(RecordType.TopDungeon, 0) <= 0)
            hint = this.GetUIManager().FindObject<UITutorialWeapon>();
        hint?.Close();
        return Task.CompletedTask;
    }

    public void OnRoomStart() => hint?.Open();

    public void OnRoomClear() => hint?.Close();
}
