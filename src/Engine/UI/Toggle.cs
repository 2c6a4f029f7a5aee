namespace Engine.UI;

/// <summary>
/// On or off. Its own sprite changes between <c>-on</c> and <c>-off</c>, and the elements that a layout gives to one state
/// come and go.
/// </summary>
public class Toggle : Control
{
    private bool isOn = true;
    private ToggleGroup? group;

    /// <summary>Raised after each change, but not by <see cref="SetSilently"/>.</summary>
    public event Action<bool>? Changed;

    /// <summary>Raised by a click on the one of a group that is on already.</summary>
    public event Action? ClickedAgain;

    /// <summary>Of the toggles of one group only one is on, and a click cannot turn that off.</summary>
    public ToggleGroup? Group
    {
        get => group;
        set
        {
            group?.Remove(this);
            group = value;
            if (IsLive)
                group?.Add(this);
        }
    }

    /// <summary>Joins the group of this name in the view that holds this toggle's own widget.</summary>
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

    /// <summary>What is shown only while it is on, or off.</summary>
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

    // It stays in its group while it is hidden: one may be chosen before the view opens.
    protected internal override void OnDestroyed()
    {
        base.OnDestroyed();
        group?.Remove(this);
    }

    private protected override void ShowState()
    {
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
