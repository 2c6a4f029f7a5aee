using Game.Sound;
using Game.UI.Results.Quick;

namespace Game.UI.Lobby.Idle;

/// <summary>Shows what an advertisement has added to the treasure.</summary>
[InLobby]
public sealed class UIIdleDungeonAdReward : DropParade
{
    private ASound sound = null!;

    protected override void Init()
    {
        base.Init();
        sound = SoundKit.AddSound(Entity, nameof(UIIdleDungeonAdReward), "sound");
        sound.enablePlaySound = false;
    }

    protected override void OnCellShown() => sound.PlayUiSound(true);
}
