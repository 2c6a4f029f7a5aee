using Game.UI.Common;

namespace Game.UI.Quest.Book;

/// <summary>The popup with the list of quests, which the lobby's button opens.</summary>
[InLobby]
public sealed class UIPopupQuest : UIPopup
{
    public required UIQuestBoard board;

    private static DataBase Data => DataBase.Current;

    protected override void Init()
    {
        base.Init();
        board.OnListRewarded += type => this.GetTracking()?.LogEvent(new EventParam(IsUnique: false, $"Quest{type}"));
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        if (!Data.GetTutorial().IsCompleted(Lesson.Quest))
            Data.GetQuest().BeginFirstWeek();
        this.TeachOnce(Lesson.Quest);
        board.Show();
    }
}
