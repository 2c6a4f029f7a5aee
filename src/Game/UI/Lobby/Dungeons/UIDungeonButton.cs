using Engine.UI;

namespace Game.UI.Lobby.Dungeons;

/// <summary>A dungeon to choose, with a description that opens on request.</summary>
public sealed class UIDungeonButton : UIObject
{
    public int dungeonId;
    public required Button button;
    public required Button infoButton;
    public required Button info;
    public required Entity lockGo;
    public required Entity playingGo;

    /// <summary>Raised when the player touches the button, so that the descriptions of other dungeons close.</summary>
    public event Action? OnTouched;

    protected override void Init()
    {
        button.WentDown += () => OnTouched?.Invoke();
        infoButton.WentDown += () => OnTouched?.Invoke();
        infoButton.Clicked += () => info.Entity.SetActive(!info.Entity.ActiveSelf);
        info.Clicked += HideInfo;
    }

    public void HideInfo() => info.Entity.SetActive(false);
}
