namespace Game.UI.Widgets;

/// <summary>Calls back, with the id of the item, each time the player gets or loses some of an item.</summary>
public sealed class ItemWatch(Action<int> changed) : SceneObject
{
    protected override void Init() => this.GetDataBase()?.ItemChanged += changed;

    protected override void Release()
    {
        this.GetDataBase()?.ItemChanged -= changed;
        base.Release();
    }
}
