using Engine.UI;
using Game.Places.BaseCamp;
using Game.Play;
using Game.UI.Common;

namespace Game.UI.Lobby.Camp.Bubbles;

/// <summary>The bubble at the way out of the camp, which leads to the next run.</summary>
public sealed class UINextDungeonBubble : UIBubble
{
    public required Button nextButton;

    protected override void Init() => nextButton.Clicked += GoOn;

    private void GoOn()
    {
        if (DataBase.Current.Tables.FindDungeon(ALobbyDungeon.CurrentDungeon.NextDungeon).Lock)
            NotOpenYet.Tell(this);
        else
            this.GetMode<LobbyMode>()?.OpenCurrentDungeonEntry();
    }
}
