namespace Game.UI.Rooms;

/// <summary>Praises the player for reloading at the right moment. The game does not use this view yet.</summary>
public sealed class UITutorialEmptyAmmo : UIObject
{
    public required Entity root;

    protected override void Init() => root.SetActive(false);
}
