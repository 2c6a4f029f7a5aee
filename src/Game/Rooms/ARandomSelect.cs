namespace Game.Rooms;

/// <summary>Shows one of its children, another one perhaps each time it is switched on, or now and then none.</summary>
public sealed class ARandomSelect : SceneObject
{
    protected override void OnEnabled()
    {
        var shown = this.GetRandom().Range(0, Entity.Children.Count);
        for (var i = 0; i < Entity.Children.Count; i++)
            Entity.Children[i].SetActive(i == shown);
    }
}
