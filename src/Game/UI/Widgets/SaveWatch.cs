namespace Game.UI.Widgets;

/// <summary>Keeps a visible view up to date with the save and the language: calls back after each change of them.</summary>
public sealed class SaveWatch(Action changed) : SceneObject
{
    protected override void OnEnabled()
    {
        base.OnEnabled();
        this.GetDataBase()?.Changed += changed;
        Runtime.Current.Interface.TextsChanged += changed;
    }

    protected override void OnDisabled()
    {
        this.GetDataBase()?.Changed -= changed;
        Runtime.Current.Interface.TextsChanged -= changed;
        base.OnDisabled();
    }
}
