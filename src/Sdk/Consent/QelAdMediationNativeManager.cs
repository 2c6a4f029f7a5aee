/*
 * Passes the game's questions about consent to a plugin and the plugin's answers back to the game.
 * Init creates the plugin and has to come first; until then CanRequestAds is false and
 * ShowConsentForm calls back without a form. Init and ShowConsentForm share one stored callback,
 * which OnResponseCallback runs when the plugin answers.
 */
using Engine;

namespace Sdk.Consent;

/// <summary>The game's access to the player's consent for advertisements. One object serves the whole process.</summary>
public sealed class QelAdMediationNativeManager : Component
{
    private static QelAdMediationNativeManager? instance;

    private AdMediationNativePlugin? _plugin;
    private Action? _responseHandler;
    /// <summary>
    /// True once Init has started, even if no answer has come yet; from then on _plugin is set.
    /// </summary>
    private bool isInit;

    public static QelAdMediationNativeManager Instance => instance.Exists() ? instance : instance = Create();

    /// <summary>
    /// Called in Init, so a replacement, or another PrivacyConsent.Platform, must be set before
    /// that.
    /// </summary>
    public static Func<AdMediationNativePlugin> CreatePlugin { get; set; } = () => new ConsentPlugin(PrivacyConsent.Platform);

    /// <param name="done">called when the platform has answered</param>
    public void Init(Action? done)
    {
        if (isInit)
        {
            done?.Invoke();
            return;
        }
        _plugin = CreatePlugin();
        _responseHandler = done;
        // Has to be set before the plugin starts: it may answer during the call, and
        // OnResponseCallback ignores answers while this is false.
        isInit = true;
        _plugin.Init();
    }

    public bool CanRequestAds() => isInit && _plugin!.CanRequestAds();

    /// <param name="done">called when the player has answered; replaces the callback of an earlier call that still waits</param>
    public void ShowConsentForm(Action? done)
    {
        if (!isInit)
        {
            done?.Invoke();
            return;
        }
        _responseHandler = done;
        _plugin!.ShowConsentForm();
    }

    public void SetTester()
    {
        if (isInit)
            _plugin!.SetTester();
    }

    public void ConsentReset()
    {
        if (isInit)
            _plugin!.ConsentReset();
    }

    /// <summary>
    /// The callback learns no result, and ConsentPlugin answers in the same way after an error, so
    /// callers ask CanRequestAds afterwards.
    /// </summary>
    public void OnResponseCallback()
    {
        if (!isInit)
            return;
        Once.Call(ref _responseHandler);
    }

    /// <summary>
    /// Calls back at once, because there is no tracking permission to ask for; GetATTStatus stays
    /// at "not determined" accordingly.
    /// </summary>
    public void RequestATT(Action? done) => done?.Invoke();

    public ATTrackingManagerAuthorizationStatus GetATTStatus() =>
        ATTrackingManagerAuthorizationStatus.ATTrackingManagerAuthorizationStatusNotDetermined;

    public Task SendAdLogExposure(int type, int tier, int place) => Task.CompletedTask;

    private static QelAdMediationNativeManager Create()
    {
        // Finds an object that was placed in a scene instead of being created here; two would each
        // hold their own plugin and callback.
        if (Runtime.Current.Scenes.Find<QelAdMediationNativeManager>() != null)
        {
            Log.Error("이미 QelAdMediationNativeManager 가 존재합니다. 씬에서 제거해주세요. 앱을 종료합니다.");
            Runtime.Current.Application.Quit();
        }
        var entity = Runtime.Current.Scenes.Persistent.Add(new Entity(nameof(QelAdMediationNativeManager)));
        return entity.Add(new QelAdMediationNativeManager());
    }
}

/// <summary>
/// The numbers match those of Apple's App Tracking Transparency.
/// </summary>
public enum ATTrackingManagerAuthorizationStatus
{
    ATTrackingManagerAuthorizationStatusNotDetermined = 0,
    ATTrackingManagerAuthorizationStatusRestricted = 1,
    ATTrackingManagerAuthorizationStatusDenied = 2,
    ATTrackingManagerAuthorizationStatusAuthorized = 3,
}
