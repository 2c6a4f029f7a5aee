using Engine.UI;
using Game.UI.Common;
using Game.UI.Lobby.Entry;

namespace Game.UI.Lobby.Missions;

/// <summary>An entry of the side menu that leads to the hardest side run (a short dungeon) of one kind that the player has unlocked.</summary>
public sealed class UISubDungeon : UIObject, ISideMenuButton
{
    public DungeonSubType subType;
    public required Button button;

    protected override void Init() => button.Clicked += OnClick;

    public void SetUp() => Entity.SetActive(SideRuns.FindOpen(subType).Count > 0);

    private void OnClick()
    {
        if (SideRuns.FindOpen(subType) is { Count: > 0 } rows)
            this.GetUIManager().FindPopup<UIPopupEnterSubDungeon>()?.OpenFor(rows[^1].Id);
    }
}
