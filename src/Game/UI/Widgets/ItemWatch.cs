namespace Game.UI.Widgets;

/// <summary>Tells a view, for as long as it exists, of which item the player has more or less now.</summary>
public sealed class ItemWatch(Action<int> changed) : SceneObject
{
    protected override void Init() => this.GetDataBase()?.ItemChanged += changed;

    protected override void Release()
    {
        this.GetDataBase()?.ItemChanged -= changed;
        base.Release();
    }
}
