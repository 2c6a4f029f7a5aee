using Game.UI.Common;

namespace Game.UI.Lobby.Dungeons;

/// <summary>A choice of dungeons with descriptions, of which only one is open at a time.</summary>
[InLobby]
public sealed class UIPopupSelectDungeon : UIPopup
{
    private readonly List<UIDungeonButton> buttons = [];

    protected override void Init()
    {
        base.Init();
        Entity.GetAllInChildren(buttons, includeInactive: true);
        foreach (var button in buttons)
            button.OnTouched += HideAllInfo;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        this.TeachOnce(Lesson.DungeonList);
    }

    public void HideAllInfo()
    {
        foreach (var button in buttons)
            button.HideInfo();
    }
}
