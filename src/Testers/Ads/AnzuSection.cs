/*
 * Draws the controls for the in-world advertising service and logs what it reports. Write runs
 * whenever the panel is drawn; a pressed button starts or stops the service, or makes, removes or
 * resynchronises one test placement. Start registers the listeners, makes the entity whose driver
 * moves the service's clock, and only then starts the service; the events that follow fill the
 * fields which WriteState and ListState show. The owner must call Release at the end, because the
 * static events would otherwise keep calling this object.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.UI.Panels;
using static Testers.Ads.AdTestPanel;

namespace Testers.Ads;

/// <summary>The part of a panel that places an advertisement in the world.</summary>
internal sealed class AnzuSection(TestLog log)
{
    private const float DistanceToCamera = 3;
    private const float UsualAspectRatio = 1.77f;

    private static readonly AnzuSettings settings = new("0000kova-tests", "kova.tests", "Info");

    public AnzuChannel? _anzuTestChannel = new(1, "Test", 1, ["commercial/armchair", "commercial/washer", "commercial/umbrella"]);

    /// <summary>
    /// Only the wish of the tester. It reaches the service when Start runs or when the button to
    /// reapply it is pressed, not when the toggle changes.
    /// </summary>
    private bool consent = true;
    private bool logicReady;
    private string lastError = "";
    private string lastSession = "";
    private Entity? runLoop;
    private AnzuAd? placement;
    private string playback = "-";

    public void Write(PanelWriter panel)
    {
        Begin(panel, "[ Anzu (인게임 광고) ]");
        WriteState(panel);
        consent = panel.Toggle(consent, "GDPR 동의", Choice);
        if (Press(panel, "Anzu 초기화"))
            Start();
        if (Press(panel, "Anzu 종료"))
            Stop();
        if (Press(panel, "연결 상태 확인"))
            ListState();
        if (Press(panel, "동의 상태 재적용"))
        {
            Anzu.SetGdprConsent(consent);
            log.Write($"[Anzu] GDPR 동의 재적용: {consent}");
        }
        // Exists is asked instead of a comparison with null, because an entity can be destroyed
        // while the field still refers to it, as Stop does with runLoop.
        if (Press(panel, placement.Exists() ? "테스트 지면 제거" : "테스트 지면 생성"))
        {
            if (placement.Exists())
                RemovePlacement();
            else
                MakePlacement();
        }
        if (Press(panel, "지면 재동기화"))
            Resync();
    }

    /// <summary>
    /// Undoes what ties this section to the outside: the static listeners and the placement. It
    /// does not stop the service or destroy the run loop.
    /// </summary>
    public void Release()
    {
        Listen(false);
        RemovePlacement();
    }

    private static string Describe(AnzuAd ad) => string.Create(CultureInfo.InvariantCulture, $"ch{ad.Channel.Id} init:{ad.IsInitialized} 노출:{ad.Impressions} 빈응답:{ad.Empties} 가시성:{ad.Viewability:F2}");

    private void WriteState(PanelWriter panel)
    {
        var color = Anzu.State switch { AnzuState.Active => "green", AnzuState.Paused => "yellow", _ => "red" };
        var logic = logicReady ? "<color=green>준비됨</color>" : "<color=red>대기</color>";
        panel.Label($"SDK 상태: <color={color}>{Anzu.State}</color> | 광고 로직: {logic} | 런루프: {(runLoop.Exists() ? "O" : "X")}", Text);
        if (lastError.Length > 0)
            panel.Label($"<color=red>최근 오류: {lastError}</color>", Text);
        if (placement.Exists())
            panel.Label($"지면: {Describe(placement)} | 재생: {playback}", Text);
    }

    private void Start()
    {
        // A paused service counts as started too, so a second press neither resets its clock nor
        // registers again.
        if (Anzu.State != AnzuState.Disabled)
        {
            log.Write($"[Anzu] 이미 초기화됨 (State: {Anzu.State})");
            return;
        }
        (logicReady, lastError, lastSession) = (false, "", "");
        // Must come before Anzu.Start, which reports a missing key during the call; a later
        // registration would leave lastError empty.
        Listen(true);
        Anzu.SetGdprConsent(consent);
        log.Write($"[Anzu] GDPR 동의: {consent}, TCF2: 없음");
        // Without an entity that carries the driver, Anzu.Update is not called, and the logic
        // never becomes ready. One that still exists is reused, since two drivers would move the
        // clock twice in a frame.
        if (!runLoop.Exists())
        {
            runLoop = Runtime.Current.Scenes.Persistent.Add(new Entity("AnzuSDK"));
            runLoop.Add(new AnzuDriver());
            log.Write("[Anzu] 런루프 오브젝트 생성 (AnzuSDK)");
        }
        Anzu.Start(settings);
        log.Write($"[Anzu] 초기화 요청 완료 — State: {Anzu.State}");
        log.Write("[Anzu] 서버 응답까지 기다리세요. 성공 시 '광고 준비 완료'가 찍힙니다");
    }

    private void Stop()
    {
        if (Anzu.State == AnzuState.Disabled)
        {
            log.Write("[Anzu] 이미 종료 상태");
            return;
        }
        Anzu.Stop();
        runLoop?.Destroy();
        // Stopping raises no event, so the flag is cleared by hand. The last error and session
        // stay readable until the next Start.
        logicReady = false;
        log.Write($"[Anzu] 종료됨 — State: {Anzu.State}");
    }

    // Registers all listeners, or removes them. They are always removed first, so that each is registered only once.
    private void Listen(bool on)
    {
        Anzu.OnLogicInit -= OnLogicInit;
        Anzu.OnLogicReady -= OnLogicReady;
        Anzu.OnConfigError -= OnConfigError;
        Anzu.OnSessionEvent -= OnSessionEvent;
        if (!on)
            return;
        Anzu.OnLogicInit += OnLogicInit;
        Anzu.OnLogicReady += OnLogicReady;
        Anzu.OnConfigError += OnConfigError;
        Anzu.OnSessionEvent += OnSessionEvent;
    }

    private void ListState()
    {
        log.Write("========== Anzu 상태 ==========");
        log.Write($"SDK State: {Anzu.State}  (Disabled=미초기화 / Paused=일시정지 / Active=동작중)");
        log.Write($"광고 로직 준비(OnLogicReady): {logicReady}");
        log.Write($"런루프 오브젝트: {(runLoop.Exists() ? "있음" : "없음 — 없으면 SDK가 갱신되지 않습니다")}");
        // Shows the first eight characters and the length, so a key that is not empty needs at
        // least eight. The present key has 14 and gives "(14자)".
        log.Write($"[Android] AppKey: {(settings.AppKey.Length > 0 ? $"{settings.AppKey[..8]}... ({settings.AppKey.Length}자)" : "(비어 있음 — 설정 필요)")}");
        log.Write($"[Android] AppIdentifier: {settings.AppIdentifier}");
        log.Write($"[Android] LogLevel: {settings.LogLevel}");
        if (lastError.Length > 0)
            log.Write($"최근 오류: {lastError}");
        if (lastSession.Length > 0)
            log.Write($"최근 세션 이벤트: {lastSession}");
        // Counts every AnzuAd that the scenes hold, not just the placement made here.
        var all = Runtime.Current.Scenes.FindAll<AnzuAd>();
        log.Write($"씬의 광고 지면(AnzuAd): {all.Count}개");
        foreach (var ad in all)
            log.Write($"  - {ad.Entity.Name} {Describe(ad)}");
        if (all.Count == 0)
            log.Write("  지면이 없습니다. 게임 씬에 AnzuAd를 붙인 오브젝트가 있어야 광고가 나옵니다");
        log.Write("================================");
    }

    private void MakePlacement()
    {
        // An AnzuAd does nothing unless the service is Active, so a placement made earlier would
        // stay blank.
        if (Anzu.State != AnzuState.Active)
        {
            log.Write($"[Anzu] SDK가 Active가 아닙니다 (현재 {Anzu.State}). 먼저 초기화하세요");
            return;
        }
        if (_anzuTestChannel is not { } channel)
        {
            log.Write("[Anzu] 채널 에셋이 없습니다");
            log.Write("  인스펙터의 'Anzu Test Channel'에 AnzuChannelSO를 할당하세요");
            log.Write("  채널은 Anzu 대시보드에서 이 AppKey 앞으로 발급된 것이어야 합니다");
            return;
        }
        if (Runtime.Current.Painter.MainCamera is not { } camera)
        {
            log.Write("[Anzu] 씬에 카메라가 없어 지면을 놓을 수 없습니다");
            return;
        }
        // A ratio of zero or less would give a quad without a usable width. The test channel's
        // ratio of 1 makes it 2 by 2 units; the fallback makes it 3.54 by 2.
        var ratio = channel.AspectRatio > 0 ? channel.AspectRatio : UsualAspectRatio;
        var quad = new Entity("AnzuTestPlacement");
        // The offset follows the world's Z axis; the camera's rotation plays no part in it.
        quad.Transform.Position = camera.Transform.Position + new Vector3(0, 0, DistanceToCamera);
        quad.Transform.LocalScale = new Vector3(2 * ratio, 2, 1);
        var picture = new Entity("Picture", quad).Add(new SpriteRenderer());
        // The picture is a child of the quad, so it takes on the quad's proportions once AnzuAd
        // has scaled it to one unit. Listeners can be added after the component, because its first
        // event comes a second of running time later.
        placement = Runtime.Current.Scenes.Persistent.Add(quad).Add(new AnzuAd { Channel = channel, Picture = picture });
        placement.OnPlaybackInit += () => Play("초기화", "[Anzu] 지면 재생 초기화 (OnPlaybackInit)");
        placement.OnPlaybackStarted += () => Play("재생중", "[Anzu] 광고 재생 시작 (OnPlaybackStarted) — 화면에 보여야 합니다");
        placement.OnPlaybackComplete += () => Play("완료", "[Anzu] 광고 재생 완료 (OnPlaybackComplete)");
        placement.OnChannelEmpty += () => Play("빈 응답", "[Anzu] 채널 빈 응답 (OnChannelEmpty) — 이 채널에 내려줄 광고가 없습니다");
        placement.OnChannelImpression += () => log.Write("[Anzu] 노출 집계됨 (OnChannelImpression)");
        playback = "대기";
        log.Write(string.Create(CultureInfo.InvariantCulture, $"[Anzu] 테스트 지면 생성 — 채널 '{channel.Name}' 비율 {ratio:F2}"));
        log.Write("  크리에이티브가 내려오면 카메라 앞 사각형에 광고가 그려집니다");
        log.Write("  '빈응답(Empties)'만 올라가면 이 AppKey에 매칭되는 광고가 없는 것입니다");
    }

    private void Play(string state, string line)
    {
        playback = state;
        log.Write(line);
    }

    private void RemovePlacement()
    {
        // Release calls this whether or not there is a placement; the check keeps it from logging
        // a removal that did not happen.
        if (!placement.Exists())
            return;
        placement.Entity.Destroy();
        (placement, playback) = (null, "-");
        log.Write("[Anzu] 테스트 지면 제거");
    }

    private void Resync()
    {
        if (!placement.Exists())
        {
            log.Write("[Anzu] 지면이 없습니다. 먼저 테스트 지면을 만드세요");
            return;
        }
        // Sets the placement's clock to 0, so the next picture comes one active second later. The
        // round under way is dropped without OnPlaybackComplete.
        placement.Resync();
        log.Write("[Anzu] 지면 재동기화 요청 (Resync)");
    }

    private void OnLogicInit() => log.Write("[Anzu] 로직 초기화됨 (OnLogicInit)");

    private void OnLogicReady()
    {
        logicReady = true;
        log.Write("[Anzu] 광고 준비 완료 (OnLogicReady) — 서버 연결 성공");
    }

    private void OnConfigError(string text)
    {
        lastError = text;
        log.Write($"[Anzu] 설정 오류 (OnConfigError): {text}");
    }

    private void OnSessionEvent(string text)
    {
        lastSession = text;
        log.Write($"[Anzu] 세션 이벤트: {text}");
    }
}
