namespace Engine.UI;

/// <summary>Something to press. Off with <see cref="Component.Enabled"/> it lets presses through to what lies behind it.</summary>
public abstract class Control : Component, IPointerDown, IPointerUp, IPointerClick, IPressArea
{
    private bool isInteractable = true;

    /// <summary>The least width and height in which a press is caught.</summary>
    internal const float LeastSize = 72;

    /// <summary>False takes presses but does nothing with them.</summary>
    public bool IsInteractable
    {
        get => isInteractable;
        set
        {
            if (isInteractable == value)
                return;
            isInteractable = value;
            ShowState();
        }
    }

    /// <summary>True for what costs money: keys and game pad reach it only when the player moves there himself.</summary>
    public bool IsCostly { get; set; }

    public bool IsPressed { get; private set; }

    /// <summary>Raised by a click, before it does anything.</summary>
    public event Action? Clicking;

    public void OnPointerDown(in PointerEvent pointer)
    {
        if (!isInteractable)
            return;
        IsPressed = true;
        ShowState();
        PressedDown(pointer);
    }

    public void OnPointerUp(in PointerEvent pointer)
    {
        if (!IsPressed)
            return;
        IsPressed = false;
        ShowState();
    }

    public void OnPointerClick(in PointerEvent pointer)
    {
        if (!isInteractable)
            return;
        Clicking?.Invoke();
        Click();
    }

    /// <summary>Does what a click does.</summary>
    public void Click()
    {
        if (!IsLive || !IsInteractable)
            return;
        Act();
        Runtime.Current.Interface.TellClicked();
    }

    protected internal override void OnDisabled()
    {
        IsPressed = false;
        ShowState();
    }

    private protected abstract void Act();

    private protected virtual void PressedDown(in PointerEvent pointer) { }

    /// <summary>Makes the look follow the state.</summary>
    private protected virtual void ShowState() { }
}
