namespace Engine.UI;

/// <summary>Something to press. When it is disabled with <see cref="Component.Enabled"/>, presses pass through to what lies behind it.</summary>
public abstract class Control : Component, IPointerDown, IPointerUp, IPointerClick, IPressArea
{
    private bool isInteractable = true;
    private bool isSpent;   // whether the present press ends without a click

    /// <summary>A smaller control also reacts to presses beside it, up to this width and height.</summary>
    internal const float LeastSize = 72;

    /// <summary>When false, the control takes presses but does nothing.</summary>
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

    /// <summary>
    /// Whether a press costs the player something: a price, a thing, or his place in the game. Keys and game pad only come to such a control when the player moves
    /// there himself.
    /// </summary>
    public bool IsCostly { get; set; }

    /// <summary>Whether the control is a tab, to which the shoulder buttons of a game pad lead.</summary>
    public bool IsTab { get; set; }

    /// <summary>Whether it is the chosen one of several, such as the tab whose page is open.</summary>
    public bool IsChosen { get; set; }

    public bool IsPressed { get; private set; }

    /// <summary>Raised by a click, before the control does anything.</summary>
    public event Action? Clicking;

    public void OnPointerDown(in PointerEvent pointer)
    {
        if (!isInteractable)
            return;
        (IsPressed, isSpent) = (true, false);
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
        if (!isInteractable || isSpent)
            return;
        Clicking?.Invoke();
        Click();
    }

    /// <summary>Lets the present press end without a click, because something has already happened while the control was held.</summary>
    public void SpendPress() => isSpent = true;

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

    private protected virtual void ShowState() { }
}
