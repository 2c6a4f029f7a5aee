using Game.Sound;
using Game.UI.Common;
using Game.UI.Rooms;

namespace Game.Rooms.Goals;

/// <summary>Saves the run once in a cleared room, if the player wants that.</summary>
public sealed class ASave : GoalPoint<UISave>, IRoomClearListener, IRoomFinishListener
{
    public required Entity asleep;
    public required Entity awake;

    public override bool IsWayOut => false;

    public void OnRoomClear() => Show();

    public void OnRoomFinish() => Show();

    // A player who has declined can still save later.
    protected override void Offer(UISave shown) => shown.OnSelectSave = () =>
    {
        Offer(shown);
        ConfirmSave();
    };

    protected override void OnOffered(UISave shown) => this.TeachOnce(Lesson.SavePoint);

    private void ConfirmSave() =>
        this.GetUIManager().FindPopup<UIPopupMessageBox>()?.ShowConfirmCancel("SaveInfo", Save, null);

    private void Save()
    {
        CloseView();
        DataBase.Current.SaveNow();
        this.GetSoundManager()?.PlayCue(nameof(ASave), "saveSound");
        StopOffering();
        asleep.SetActive(false);
        awake.SetActive(true);
    }
}
