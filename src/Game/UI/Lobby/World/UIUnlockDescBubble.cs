using Engine.UI;
using Game.Fights.Characters;
using Game.UI.Common;
using Game.UI.Rooms;

namespace Game.UI.Lobby.World;

/// <summary>Shows above the hero what the next run will unlock.</summary>
public sealed class UIUnlockDescBubble : UIBoneView
{
    public required Text text;

    public void SetUp(int enterDungeon, ABone target)
    {
        SetUp(target);
        text.SetLocalizedText($"Lobby_Unlock{enterDungeon}");
        Open();
    }
}
