using Game.UI.Battle;

namespace Game.Rooms.Tutorial;

/// <summary>Explains the map when the first doors open.</summary>
public sealed class ATutorialMinimap : SceneObject, IRoomFinishListener
{
    public void OnRoomFinish()
    {
        if (!DataBase.Current.GetTutorial().IsCompleted(Lesson.Minimap))
            this.GetUIManager().FindObject<UIDungeonOnboarding>()?.Minimap().Forget();
    }
}
