namespace Engine.UI.Panels;

/// <summary>
/// A panel for testers. It is written anew in every frame, so it needs neither a layout nor fields for its controls, and
/// it lies above all views.
/// </summary>
public abstract class TesterPanel : Component
{
    protected internal override void OnEnabled() => Runtime.Current.Interface.Panels.Add(this);

    protected internal override void OnDisabled() => Runtime.Current.Interface.Panels.Remove(this);

    protected internal abstract void Write(PanelWriter panel);
}
