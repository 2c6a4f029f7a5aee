namespace Game.Rooms;

/// <summary>Shows one of its children, chosen at random each time it is switched on. Sometimes none is shown.</summary>
public sealed class ARandomSelect : SceneObject
{
    protected override void OnEnabled()
    {
        var shown = GetFramework()?.GetRandom().Range(0, Entity.Children.Count) ?? 0;   // without the game, as in a preview of the room, the first child is shown
        for (var i = 0; i < Entity.Children.Count; i++)
            Entity.Children[i].SetActive(i == shown);
    }
}
