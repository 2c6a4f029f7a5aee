namespace Engine.UI.Panels;

/// <summary>
/// A panel for testers, above all views. Its content is described anew in every frame, so it needs neither a layout nor fields for its controls.
/// </summary>
public abstract class TesterPanel : Component
{
    /// <summary>Whether the panel asks something, so that no key reaches the views below it. Escape destroys such a panel.</summary>
    protected internal virtual bool IsQuestion => false;

    protected internal override void OnEnabled() => Runtime.Current.Interface.Panels.Add(this);

    protected internal override void OnDisabled() => Runtime.Current.Interface.Panels.Remove(this);

    protected internal abstract void Write(PanelWriter panel);
}
