namespace Game.Services.Device;

/// <summary>Lets the player feel what happens: on a desktop the game pad shakes.</summary>
public sealed class AHaptic : SceneObject
{
    private const string SwitchKey = "Haptic";

    private bool isEnabled;

    protected override void Init()
    {
        if (!Runtime.Current.Settings.Has(SwitchKey))
            Runtime.Current.Settings.SetInt(SwitchKey, 1);
        isEnabled = Runtime.Current.Settings.GetInt(SwitchKey) == 1;
    }

    public bool IsEnabled() => isEnabled;

    public void SetEnabled(bool on)
    {
        isEnabled = on;
        Runtime.Current.Settings.SetInt(SwitchKey, on ? 1 : 0);
    }

    /// <summary>Shakes the game pad for a shot of the large gun.</summary>
    public void Fire() => Shake(0.15f, 0.05);

    /// <summary>Shakes the game pad when the hero is hit.</summary>
    public void HeavyImpact() => Shake(0.7f, 0.15);

    /// <summary>Shakes the game pad when the hero starts the fever, his special attack.</summary>
    public void Vibrate() => Shake(0.5f, 0.4);

    private void Shake(float strength, double seconds)
    {
        if (isEnabled)
            Runtime.Current.Input.ShakePad(strength, seconds);
    }
}
