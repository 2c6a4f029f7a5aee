namespace Game.UI.Widgets;

/// <summary>Tells a view each time that the player has more or less of an item, with the id of the item.</summary>
public sealed class ItemWatch(Action<int> changed) : SceneObject
{
    protected override void Init() => this.GetDataBase()?.ItemChanged += changed;

    protected override void Release()
    {
        this.GetDataBase()?.ItemChanged -= changed;
        base.Release();
    }
}
