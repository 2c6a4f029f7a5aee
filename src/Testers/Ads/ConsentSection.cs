/*
 * Draws the controls for testing consent to advertisements and logs each outcome. The buttons take
 * three routes: the native manager with a plug-in in tester mode, the whole flow of
 * PrivacyConsent, and single calls on its platform. Requests to the platform answer through
 * callbacks, so a button returns at once and its result is logged later by Tell or by the callback
 * itself. The simulation toggle decides whether the test devices go along with a request; only the
 * forced form sends them regardless.
 */
using Engine;
using Engine.UI.Panels;
using Sdk.Consent;
using static Testers.Ads.AdTestPanel;

namespace Testers.Ads;

internal sealed class ConsentSection(TestLog log)
{
    /// <summary>
    /// Read at the moment a request is made. Changing the toggle alone sends nothing to the
    /// platform, so an update has to follow.
    /// </summary>
    private bool eeaSimulation;

    /// <summary>
    /// Looked up at each use, not stored, so the section follows whatever platform PrivacyConsent
    /// holds at that time.
    /// </summary>
    private static IConsentPlatform Platform => PrivacyConsent.Platform;

    // Only test devices can be treated as if the form were required.
    private IReadOnlyList<string>? SimulatedDevices => eeaSimulation ? AdTestConfig.TEST_DEVICE_IDS : null;

    public void Write(PanelWriter panel)
    {
        Begin(panel, "[ CMP / ATT (동의 관리) ]");
        if (Press(panel, "CMP 초기화 (테스터)"))
            InitializeNative();
        if (Press(panel, "CMP 리셋"))
        {
            QelAdMediationNativeManager.Instance.ConsentReset();
            log.Write("CMP 리셋 완료");
        }
        Begin(panel, "[ GDPR/ATT 통합 테스트 ]");
        panel.Label($"광고 요청: {(Platform.CanRequestAds ? "<color=green>가능</color>" : "<color=red>불가</color>")}", Text);
        panel.Label($"UMP: {Platform.Status} | 광고가능:{Mark(Platform.CanRequestAds)} | 폼가능:{Mark(Platform.IsFormAvailable)}", Text);
        // Logs the status that the platform has now; it sends no request.
        if (Press(panel, "초기화"))
            Write("UMP 상태 확인...", $"  ConsentStatus: {Platform.Status}", $"  CanRequestAds: {Platform.CanRequestAds}");
        if (Press(panel, "전체 플로우 (GDPR→ATT)"))
            RunManualConsentFlow().Forget();
        WriteForms(panel);
        Begin(panel, "[ ATT (iOS) ]");
        panel.Label("ATT는 iOS 기기에서만 테스트 가능", Text);
    }

    private static string Mark(bool isSo) => isSo ? "O" : "X";

    private void WriteForms(PanelWriter panel)
    {
        Begin(panel, "[ GDPR (Google UMP) ]");
        if (Press(panel, "UMP 업데이트"))
            Update();
        if (Press(panel, "동의 폼 표시"))
        {
            log.Write("UMP 동의 폼 로드 및 표시 중...");
            // The text with CanRequestAds is built inside the callback, so it shows the value
            // after the form and not the one at the press of the button.
            Platform.ShowFormIfRequired(error => Tell(error, "UMP 폼 표시 실패: ", "UMP 폼 프로세스 완료", $"  CanRequestAds: {Platform.CanRequestAds}"));
        }
        if (Press(panel, "Privacy Options 폼"))
            ShowPrivacyOptions();
        if (Press(panel, "UMP 전체 리셋"))
        {
            PrivacyConsent.ResetConsent();
            Write("UMP 동의 상태 완전 리셋됨", "다시 앱을 시작하거나 UMP 업데이트를 실행하세요");
        }
        eeaSimulation = panel.Toggle(eeaSimulation, "EEA 지역 시뮬레이션", Choice);
        if (Press(panel, "EEA 테스트"))
            TestEea();
        if (Press(panel, "UMP 상태 로그"))
            ListState();
        if (Press(panel, "강제 폼 표시"))
            ForceForm();
    }

    private void Write(params string[] lines)
    {
        foreach (var line in lines)
            log.Write(line);
    }

    /// <summary>
    /// A null error means success. Any other value, even an empty text, is logged as a failure, and
    /// the success lines are left out. It only logs: a caller with further steps must test the
    /// error itself.
    /// </summary>
    private void Tell(string? error, string whatFailed, params string[] success)
    {
        if (error != null)
            log.Write(whatFailed + error);
        else
            Write(success);
    }

    // Creates a plug-in in tester mode, because an existing one would get the test devices too late.
    private void InitializeNative()
    {
        QelAdMediationNativeManager.CreatePlugin = static () =>
        {
            var plugin = new ConsentPlugin(Platform);
            plugin.SetTester();
            return plugin;
        };
        // Read after CreatePlugin is set, and put in tester mode before Init, so that both choices
        // are in place when the initialisation begins.
        var manager = QelAdMediationNativeManager.Instance;
        manager.SetTester();
        manager.Init(() =>
        {
            log.Write($"CMP 초기화 완료, 광고요청가능: {manager.CanRequestAds()}");
            // The form is opened only if consent is still lacking after the initialisation;
            // otherwise the line above is the whole result.
            if (!manager.CanRequestAds())
                manager.ShowConsentForm(() => log.Write("동의 폼 닫힘"));
        });
    }

    private async Task RunManualConsentFlow()
    {
        log.Write("Consent Flow 시작 (UMP + ATT)...");
        // Clears earlier answers first, so that each run goes through the flow from its beginning.
        PrivacyConsent.ResetConsent();
        // Set before the request. With the toggle off this assigns null, which also removes
        // devices left by an earlier simulated run.
        PrivacyConsent.TestDevices = SimulatedDevices;
        var canRequestAds = await PrivacyConsent.RequestConsentAsync();
        Write("Consent Flow 완료", $"  광고 요청 가능: {canRequestAds}");
    }

    private void Update()
    {
        log.Write("UMP 동의 정보 업데이트 중...");
        if (eeaSimulation)
            log.Write("EEA 지역 시뮬레이션 활성화됨");
        // The devices are taken when the button is pressed; the status lines are read when the
        // answer arrives. Earlier consent is kept, unlike in TestEea and ForceForm, which reset it
        // first.
        Platform.Update(new ConsentRequest(IsUnderAge: false, SimulatedDevices), error => Tell(error, "UMP 업데이트 실패: ",
            "UMP 업데이트 완료",
            $"  ConsentStatus: {Platform.Status}",
            $"  CanRequestAds: {Platform.CanRequestAds}",
            $"  FormAvailable: {Platform.IsFormAvailable}",
            $"  PrivacyOptionsRequired: {Platform.PrivacyOptions}"));
    }

    private void ShowPrivacyOptions()
    {
        Write("UMP Privacy Options 폼 표시 중...", $"  PrivacyOptionsRequirementStatus: {Platform.PrivacyOptions}");
        // Judges by the requirement the platform holds at present and does not update it first.
        // For any status but Required, the tester gets a hint instead of a form.
        if (Platform.PrivacyOptions == PrivacyOptionsRequirementStatus.Required)
            Platform.ShowForm(error => Tell(error, "Privacy Options 폼 표시 실패: ", "Privacy Options 폼 닫힘", $"  CanRequestAds: {Platform.CanRequestAds}"));
        else
            Write("Privacy Options 폼이 필요하지 않음 (GDPR 지역이 아님)", "EEA 지역 시뮬레이션을 켜고 테스트하세요");
    }

    /// <summary>
    /// Runs reset, update and form in a chain, each step begun only when the one before has
    /// succeeded. It respects the toggle: when that is off, the request carries no test devices and
    /// is an ordinary one.
    /// </summary>
    private void TestEea()
    {
        log.Write("EEA 지역 시뮬레이션으로 UMP 테스트 시작...");
        Platform.Reset();
        Write($"  EEA 시뮬레이션: {(eeaSimulation ? "ON" : "OFF")}", $"  테스트 기기: {AdTestConfig.TEST_DEVICE_IDS.Count}개");
        Platform.Update(new ConsentRequest(IsUnderAge: false, SimulatedDevices), error =>
        {
            Tell(error, "UMP 업데이트 실패: ", $"UMP 업데이트 완료 - Status: {Platform.Status}");
            // Tell has already logged the failure; without this return the chain would go on to
            // the form.
            if (error != null)
                return;
            if (!Platform.IsFormAvailable)
            {
                Write("동의 폼을 사용할 수 없음", $"  CanRequestAds: {Platform.CanRequestAds}");
                return;
            }
            log.Write("동의 폼 로드 중...");
            // The platform decides whether a form is needed, so the success lines can appear
            // without one having been shown.
            Platform.ShowFormIfRequired(fault => Tell(fault, "폼 표시 실패: ",
                "EEA 테스트 완료", $"  CanRequestAds: {Platform.CanRequestAds}", $"  PrivacyOptions: {Platform.PrivacyOptions}"));
        });
    }

    private void ListState()
    {
        Write("========== UMP 상태 ==========",
            $"ConsentStatus: {Platform.Status}",
            $"CanRequestAds: {Platform.CanRequestAds}",
            $"FormAvailable: {Platform.IsFormAvailable}",
            $"PrivacyOptionsRequired: {Platform.PrivacyOptions}",
            "",
            "★ 테스트 기기 ID 확인 방법:",
            "  Logcat에서 'ConsentDebugSettings' 검색",
            "  또는 'addTestDeviceHashedId' 검색",
            "",
            $"현재 설정된 테스트 기기 ID ({AdTestConfig.TEST_DEVICE_IDS.Count}개):");
        // With an empty list nothing is printed here, and the heading above shows 0개.
        foreach (var device in AdTestConfig.TEST_DEVICE_IDS)
            log.Write($"  - {device}");
        Write("================================",
            $"Device Model: {Runtime.Current.Application.DeviceModel}",
            $"Device ID: {Runtime.Current.DeviceId}",
            "Android: Logcat에서 UMP 해시 ID 확인 필요");
    }

    private void ForceForm()
    {
        log.Write("동의 폼 강제 로드 시도...");
        Platform.Reset();
        Write("UMP 상태 리셋됨", "EEA 지역으로 강제 시뮬레이션 (테스트 기기 필수)", "★ Logcat에서 테스트 기기 ID 확인 후 AdTestConfig에 추가하세요");
        // Passes the test devices whatever the toggle says, which is what sets this apart from
        // TestEea.
        Platform.Update(new ConsentRequest(IsUnderAge: false, AdTestConfig.TEST_DEVICE_IDS), error =>
        {
            if (error != null)
            {
                Write($"업데이트 실패: {error}", "★ 테스트 기기 ID가 올바른지 확인하세요");
                return;
            }
            Write($"업데이트 성공 - Status: {Platform.Status}", $"FormAvailable: {Platform.IsFormAvailable}");
            if (!Platform.IsFormAvailable)
            {
                log.Write("폼이 null입니다");
                return;
            }
            log.Write("폼 로드 성공, 표시 중...");
            // Asks for the form outright, not only if it is required. Availability was checked
            // just before, after the update, because the reset at the start makes any earlier
            // knowledge of it worthless.
            Platform.ShowForm(fault => Tell(fault, "폼 표시 실패: ", "폼 표시 완료!", $"CanRequestAds: {Platform.CanRequestAds}"));
        });
    }
}
