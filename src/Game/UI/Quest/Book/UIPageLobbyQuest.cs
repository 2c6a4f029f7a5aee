using Game.UI.Common;

namespace Game.UI.Quest.Book;

public sealed class UIPageLobbyQuest : UIPage
{
    public required UIQuestBoard board;

    protected override void OnOpen()
    {
        base.OnOpen();
        this.TeachOnce(Lesson.Quest);
        board.Show();
    }
}
