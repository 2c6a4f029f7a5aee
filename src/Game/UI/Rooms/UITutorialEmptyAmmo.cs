namespace Game.UI.Rooms;

/// <summary>The praise for a reload at the right moment. Unused so far.</summary>
public sealed class UITutorialEmptyAmmo : UIObject
{
    public required Entity root;

    protected override void Init() => root.SetActive(false);
}
