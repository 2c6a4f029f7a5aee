namespace Game.UI.Widgets;

/// <summary>Lets a view that is to be seen follow the save, and the language: it is told of every change, whoever has made it.</summary>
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
