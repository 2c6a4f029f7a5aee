/*
 * Covers an area until the player's current area reaches it, and also while that area's opening is
 * still pending, so that PlayOpen has a visible fog to fade.
 */
namespace Game.Places.WorldMap.Nodes;

public sealed class AWorldMapFog : AWorldMapNode
{
    public int area;

    public override int Id => area;

    public override void SetUp()
    {
        Animator?.Enabled = true;
        var reached = Data.GetWorldMap().GetArea();
        Entity.SetActive(reached.GetCurrentArea() < area || reached.GetPendingOpenArea() == area);
    }

    public override void PlayOpen()
    {
        base.PlayOpen();
        PlayDisappear();
    }

    public void PlayDisappear() => Animator?.SetTrigger("Disappear");
}
