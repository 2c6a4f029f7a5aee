namespace Game.UI.Rooms;

/// <summary>Praises a reload at the right moment. Nothing shows it so far.</summary>
public sealed class UITutorialEmptyAmmo : UIObject
{
    public required Entity root;

    protected override void Init() => root.SetActive(false);
}
