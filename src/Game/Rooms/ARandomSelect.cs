namespace Game.Rooms;

/// <summary>Shows one of its children, another one perhaps each time it is switched on, or now and then none.</summary>
public sealed class ARandomSelect : SceneObject
{
    protected override void OnEnabled()
    {
        var shown = GetFramework()?.GetRandom().Range(0, Entity.Children.Count) ?? 0;   // the first in a room that is only looked at
        for (var i = 0; i < Entity.Children.Count; i++)
            Entity.Children[i].SetActive(i == shown);
    }
}
