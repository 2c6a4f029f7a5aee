using Engine.UI;

namespace Game.UI.Common;

/// <summary>One of several tabs of a view. Other classes derive from it for tabs that can do more.</summary>
public class UITab : UIObject
{
    public int id;
    public bool isLock;
    public Entity? select;
    public Entity? unselect;
    public Entity? locked;

    private Toggle toggle = null!;   // all tabs side by side belong to one group of toggles, of which only one is on

    /// <summary>Raised with the tab's id when it is switched on.</summary>
    public event Action<int>? OnSelect;

    public int Id => id;

    public bool IsOn => toggle.IsOn;

    protected override void Init()
    {
        toggle = Entity.Get<Toggle>()!;
        SetLock(isLock);
        toggle.Changed += OnToggleChanged;
        Show(toggle.IsOn);
    }

    // Shows the tab's state again, because the group of toggles decides only after Init which tab is on.
    protected override void OnStart()
    {
        base.OnStart();
        Show(toggle.IsOn);
    }

    public void Select() => toggle.IsOn = true;

    public void SetLock(bool isLocked)
    {
        isLock = isLocked;
        toggle.Enabled = !isLocked;
        locked?.SetActive(isLocked);
    }

    private void OnToggleChanged(bool isOn)
    {
        if (isLock)
            return;
        Show(isOn);
        if (isOn)
            OnSelect?.Invoke(id);
    }

    private void Show(bool isOn)
    {
        select?.SetActive(isOn);
        unselect?.SetActive(!isOn);
    }
}
