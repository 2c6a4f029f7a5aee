namespace Engine.UI;

/// <summary>
/// A switch that is on or off. Its sprite changes between <c>-on</c> and <c>-off</c>, and the elements that a layout assigns to one of the
/// states are shown or hidden.
/// </summary>
public class Toggle : Control
{
    private bool isOn = true;
    private ToggleGroup? group;

    /// <summary>Raised after each change, except by <see cref="SetSilently"/>.</summary>
    public event Action<bool>? Changed;

    /// <summary>Raised when the player clicks the toggle of a group that is already on.</summary>
    public event Action? ClickedAgain;

    /// <summary>
    /// The name of the group to join, in the view that contains this toggle's widget. Only one toggle of a group is on, and a click cannot switch it off.
    /// </summary>
    public string? GroupName { get; set; }

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn != value)
                Set(value, isSilent: false);
        }
    }

    /// <summary>Elements that are shown only while the toggle is on, or only while it is off.</summary>
    internal List<(Entity Part, bool WhenOn)> Parts { get; } = [];

    public void SetSilently(bool value) => Set(value, isSilent: true);

    private protected override void Act()
    {
        if (isOn && group != null)
            ClickedAgain?.Invoke();
        else
            IsOn = !isOn;
    }

    protected internal override void OnEnabled()
    {
        if (group == null && GroupName != null)
            group = ToggleGroup.FindFor(this, GroupName);
        group?.Add(this);
        ShowState();
    }

    // Leaves the group only now and not when it is disabled, because a hidden toggle can be selected before its view opens.
    protected internal override void OnDestroyed()
    {
        base.OnDestroyed();
        group?.Remove(this);
    }

    private protected override void ShowState()
    {
        IsChosen = isOn && group != null;
        foreach (var (part, whenOn) in Parts)
            part.SetActive(whenOn == isOn);
        if (EntityOrNull?.Get<Image>() is not { Sprite.Name: var name } image)
            return;
        if (isOn && name.EndsWith("-off", StringComparison.Ordinal))
            image.SetSprite(name[..^4] + "-on");
        else if (!isOn && name.EndsWith("-on", StringComparison.Ordinal))
            image.SetSprite(name[..^3] + "-off");
    }

    internal void Set(bool value, bool isSilent)
    {
        isOn = value;
        ShowState();
        if (value)
            group?.TurnOthersOff(this, isSilent);
        if (!isSilent)
            Changed?.Invoke(value);
    }
}
