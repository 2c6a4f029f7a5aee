using Game.UI.Battle;

namespace Game.Rooms.Tutorial;

/// <summary>Shows the map when the first way on is open.</summary>
public sealed class ATutorialMinimap : SceneObject, IRoomFinishListener
{
    public void OnRoomFinish()
    {
        if (!DataBase.Current.GetTutorial().IsCompleted(Lesson.Minimap))
            this.GetUIManager().FindObject<UIDungeonOnboarding>()?.Minimap().Forget();
    }
}
