namespace Engine.UI;

/// <summary>A value within a range, shown by a <see cref="Bar"/> and dragged by its knob if it has one.</summary>
public class Slider : Component, IPointerDown, IPointerDrag, IPressArea
{
    private float value = 1;
    private float least;
    private float most = 1;

    /// <summary>Raised after each change, except by <see cref="SetSilently"/>.</summary>
    public event Action<float>? Changed;

    public bool IsInteractable { get; set; } = true;

    public float Least
    {
        get => least;
        set
        {
            least = value;
            Set(this.value, isSilent: true);
        }
    }

    public float Most
    {
        get => most;
        set
        {
            most = value;
            Set(this.value, isSilent: true);
        }
    }

    public float Value
    {
        get => value;
        set => Set(value, isSilent: false);
    }

    public void SetSilently(float newValue) => Set(newValue, isSilent: true);

    public void OnPointerDown(in PointerEvent pointer) => Follow(pointer);

    public void OnPointerDrag(in PointerEvent pointer) => Follow(pointer);

    private void Follow(in PointerEvent pointer)
    {
        if (!IsInteractable || Entity.Get<Bar>() is not { Knob: not null } bar || !bar.Element.TryToLocal(pointer.Position, out var local))
            return;
        var travel = bar.Element.Width - (2 * Bar.KnobTravelMargin);
        var part = Math.Clamp((local.X - bar.Element.Local.X - Bar.KnobTravelMargin) / travel, 0, 1);
        Set(least + (part * (most - least)), isSilent: false);
    }

    private void Set(float newValue, bool isSilent)
    {
        newValue = newValue > least ? MathF.Min(newValue, MathF.Max(least, most)) : least;   // written so that NaN counts as the least value
        var changed = newValue != value;
        value = newValue;
        if (EntityOrNull?.Get<Image>() is { } bar)
            bar.FillAmount = most > least ? (value - least) / (most - least) : 0;
        if (changed && !isSilent)
            Changed?.Invoke(value);
    }
}
