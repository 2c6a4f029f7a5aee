namespace Game.Places.WorldMap.Nodes;

public sealed class AWorldMapFog : AWorldMapNode
{
    public int area;

    public override int Id => area;

    public override void SetUp()
    {
        if (Animator != null)
            Animator.Enabled = true;
        Entity.SetActive(Data.GetWorldMap().GetArea().GetCurrentArea() < area);
    }

    public override void PlayOpen()
    {
        base.PlayOpen();
        PlayDisappear();
    }

    public void PlayDisappear() => Animator?.SetTrigger("Disappear");
}
