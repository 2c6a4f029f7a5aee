namespace Sdk.Consent;

/// <summary>
/// Knows whether the player lets advertisements be chosen for him, and asks him. It answers <see cref="Init"/> and
/// <see cref="ShowConsentForm"/> by calling <see cref="QelAdMediationNativeManager.OnResponseCallback"/>.
/// </summary>
public abstract class AdMediationNativePlugin
{
    public abstract void Init();

    public abstract bool CanRequestAds();

    public abstract void ShowConsentForm();

    public abstract void ConsentReset();

    /// <summary>Marks this device as one of ours.</summary>
    public abstract void SetTester();
}

/// <summary>For a game that shows no advertisements of others: there is nothing to ask.</summary>
public sealed class NoConsentNeeded : AdMediationNativePlugin
{
    public override void Init() => QelAdMediationNativeManager.Instance.OnResponseCallback();

    public override bool CanRequestAds() => true;

    public override void ShowConsentForm() => QelAdMediationNativeManager.Instance.OnResponseCallback();

    public override void ConsentReset() { }

    public override void SetTester() { }
}
