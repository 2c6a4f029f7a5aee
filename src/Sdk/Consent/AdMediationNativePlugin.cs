namespace Sdk.Consent;

/// <summary>
/// Knows whether the player has agreed to personal advertisements, and asks him. It answers <see cref="Init"/> and
/// <see cref="ShowConsentForm"/> by calling <see cref="QelAdMediationNativeManager.OnResponseCallback"/>.
/// </summary>
public abstract class AdMediationNativePlugin
{
    public abstract void Init();

    public abstract bool CanRequestAds();

    public abstract void ShowConsentForm();

    public abstract void ConsentReset();

    public abstract void SetTester();
}

/// <summary>Asks the consent platform, which knows whether the law requires a question.</summary>
public sealed class ConsentPlugin(IConsentPlatform platform) : AdMediationNativePlugin
{
    private IReadOnlyList<string>? testDevices;

    public override void Init() => platform.Update(new ConsentRequest(IsUnderAge: false, testDevices), Answer);

    public override bool CanRequestAds() => platform.CanRequestAds;

    public override void ShowConsentForm() => platform.ShowFormIfRequired(Answer);

    public override void ConsentReset() => platform.Reset();

    public override void SetTester() => testDevices = [Engine.Runtime.Current.DeviceId];

    private static void Answer(string? error) => QelAdMediationNativeManager.Instance.OnResponseCallback();
}
