using Game.UI.Onboarding;

namespace Game.Rooms.Tutorial;

/// <summary>Shows the map when the first way on is open.</summary>
public sealed class ATutorialMinimap : SceneObject, IRoomFinishListener
{
    private const int LessonId = 7;

    public void OnRoomFinish()
    {
        if (!DataBase.Current.GetTutorial().IsCompleted(LessonId))
            this.GetUIManager()?.FindObject<UIDungeonOnboarding>()?.Minimap().Forget();
    }
}
