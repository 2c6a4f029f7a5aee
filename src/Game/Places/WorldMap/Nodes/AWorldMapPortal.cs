using Game.Sound;

namespace Game.Places.WorldMap.Nodes;

/// <summary>The portal to another world. The one to the second world opens with the last star of the first.</summary>
public sealed class AWorldMapPortal : AWorldMapNode
{
    public WorldType toWorldType;
    public required Entity goActive;
    public required Entity goLock;
    public required Entity gate;   // the point where the hero disappears
    public AAfxSound? sound;

    public override int Id => (int)toWorldType;

    public override void SetUp()
    {
        if (toWorldType is not (WorldType.World1 or WorldType.World2))
            return;
        Show(isOpen: toWorldType == WorldType.World1 || Data.GetRecord().HasAllStars());
    }

    public override void ShowClosed() => Show(isOpen: false);

    public override void PlayOpen()
    {
        Show(isOpen: true);
        base.PlayOpen();
        PlaySound();
    }

    public void PlaySound() => sound?.PlaySound(true);

    private void Show(bool isOpen)
    {
        goActive.SetActive(isOpen);
        goLock.SetActive(!isOpen);
    }
}
