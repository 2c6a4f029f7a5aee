using System.Globalization;
using System.Numerics;
using Engine;
using Engine.UI.Panels;

namespace Sdk.Logs.Testing;

/// <summary>
/// Shows testers the state of the common log, and lets them send a log of each kind, always to the developers' collector. Only builds for testers contain it.
/// </summary>
public sealed class QelCommonLogDebugPanel : TesterPanel
{
    private const float ReferenceSize = 720;
    private const float ButtonHeight = 60;
    private const float Margin = 8;
    private const double ToastSeconds = 2.5;

    private readonly CapturedLines lines = new();
    private readonly List<LogLine> snapshot = [];
    private readonly TestLogs tests = new();
    private bool minimized;
    private bool sdkOnly = true;
    private bool autoScroll = true;
    private bool largeLog;
    private Vector2 statusScroll;
    private Vector2 logScroll;
    private string toastText = "";
    private double toastUntil;
    private string testUid = "";

    public static QelCommonLogDebugPanel? Instance { get; private set; }

    private static double Now => Runtime.Current.Clock.RealTime;

    public static void Open() =>
        Runtime.Current.Scenes.Persistent.Add(new Entity(nameof(QelCommonLogDebugPanel))).Add(new QelCommonLogDebugPanel());

    public static void Close()
    {
        if (Instance.Exists())
            Instance.Entity.Destroy();
    }

    public static void Toggle()
    {
        if (Instance.Exists())
            Close();
        else
            Open();
    }

    protected override void OnCreated()
    {
        if (Runtime.Current.Options.IsForTesters)
            Instance = this;
        else
            Entity.Destroy();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Log.Written += OnLogMessage;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Log.Written -= OnLogMessage;
    }

    protected override void OnDestroyed()
    {
        if (Instance == this)
            Instance = null;
    }

    protected override void Write(PanelWriter panel)
    {
        var (screen, safe) = (Runtime.Current.Screen, Runtime.Current.Screen.SafeArea);
        panel.Scale = MathF.Max(1, MathF.Min(screen.Width, screen.Height) / ReferenceSize);
        var place = new Rect(safe.X / panel.Scale, (screen.Height - safe.Top) / panel.Scale, safe.Width / panel.Scale, safe.Height / panel.Scale);
        if (minimized)
        {
            using (panel.Area(new Rect(place.X + place.Width - 150, place.Y + 8, 140, 52)))
                minimized = !panel.Button("CommonLog", PanelStyles.Button with { Height = 52 });
            return;
        }
        using (panel.Area(place, PanelStyles.Box))
        {
        }
        using (panel.Area(new Rect(place.X + Margin, place.Y + Margin, place.Width - (2 * Margin), place.Height - (2 * Margin))))
        {
            WriteHeader(panel);
            using (panel.Scroll(ref statusScroll, (place.Height - 16) * (largeLog ? 0.35f : 0.58f)))
                WriteSections(panel);
            WriteLog(panel);
        }
        if (Now >= toastUntil)
            return;
        var width = MathF.Min(place.Width - 40, 520);
        using (panel.Area(new Rect(place.X + ((place.Width - width) / 2), place.Y + place.Height - 120, width, 56)))
            panel.Box(toastText, PanelStyles.Box with { Height = 56 });
    }

    private void OnLogMessage(LogEntry entry) => lines.Add(entry);

    private void WriteHeader(PanelWriter panel)
    {
        using (panel.Row())
        {
            panel.Label($"공용 로그 QA  v{QelCommonLog.Version}", PanelStyles.Title);
            panel.FlexibleSpace();
            minimized = panel.Button("최소화", PanelStyles.Button, 110);
            if (panel.Button("닫기", PanelStyles.Button, 90))
                Close();
        }
    }

    private void WriteSections(PanelWriter panel)
    {
        if (!QelCommonLog.IsInitialized)
        {
            WriteStart(panel);
            return;
        }
        Begin(panel, "상태");
        panel.Label(DescribeState(), PanelStyles.Text);
        if (QelCommonLog.Endpoint != new QelCommonLogConfig { IsService = false }.BulkUrl)
        {
            Begin(panel, "전송 차단");
            panel.Label("SDK가 LIVE 엔드포인트로 초기화돼 있어 QA 전송을 막았습니다. 테스트는 DEV 빌드(DEV_BUILD)에서 진행하세요.", PanelStyles.Text);
            return;
        }
        WriteControl(panel);
        WriteRequests(panel);
        WritePlayTime(panel);
        Begin(panel, "부하·예외 상황");
        using (panel.Row(ButtonHeight))
        {
            Press(panel, "150건 묶음 전송", TestLogs.Burst, () => "150건 → 100건 + 50건으로 나눠 전송");
            Press(panel, "백그라운드 스레드 호출", TestLogs.FromThread, () => "다음 프레임에 메인 스레드에서 처리");
        }
    }

    private static void Begin(PanelWriter panel, string title)
    {
        panel.Space(10);
        panel.Label(title, PanelStyles.Title);
    }

    private static string WriteField(PanelWriter panel, string label, string text)
    {
        using (panel.Row())
        {
            panel.Label(label, PanelStyles.Text, 150);
            return panel.TextField(text, PanelStyles.Field);
        }
    }

    private static string DescribeState()
    {
        var user = QelCommonLog.UserId.Length > 0 ? QelCommonLog.UserId : "(로그인 전 — 로그 보류 중)";
        var stage = string.IsNullOrEmpty(QelCommonLog.CurrentStageId) ? "-" : QelCommonLog.CurrentStageId;
        var answeredAt = QelCommonLogStats.LastResponseAt?.ToLocalTime().ToString("HH:mm:ss", CultureInfo.InvariantCulture) ?? "-";
        return string.Join('\n',
            $"엔드포인트  {QelCommonLog.Endpoint}",
            $"UID  {user}",
            $"level  {QelCommonLog.Level?.ToString(CultureInfo.InvariantCulture) ?? "-"}   current_stage_id  {stage}   누적 playtime  {(int)MathF.Round(QelCommonLog.Runner?.PlayTimeSec ?? 0)}초",
            $"전송 켜짐  {QelCommonLog.Enabled}   대기  {QelCommonLog.PendingCount}건",
            $"수락 {QelCommonLogStats.Accepted}   거부 {QelCommonLogStats.Rejected}   폐기 {QelCommonLogStats.Dropped}   초과 {QelCommonLogStats.Overflowed}   재시도 {QelCommonLogStats.Retries}",
            $"마지막 응답  {answeredAt}  {(QelCommonLogStats.LastResponse.Length > 0 ? QelCommonLogStats.LastResponse : "-")}");
    }

    private void WriteStart(PanelWriter panel)
    {
        Begin(panel, "SDK 초기화 (테스트 씬 전용)");
        panel.Label("게임 밖에서 실행 중이라 SDK가 초기화되지 않았습니다. 테스트 UID로 초기화합니다.", PanelStyles.Note);
        testUid = WriteField(panel, "테스트 UID", testUid);
        panel.Label("전송 대상: DEV 엔드포인트 (고정)", PanelStyles.Note);
        panel.IsEnabled = testUid.Length > 0;
        using (panel.Row(64))
            Press(panel, "DEV로 초기화", InitializeForTests, () => "DEV로 초기화했습니다");
        panel.IsEnabled = true;
    }

    private void InitializeForTests()
    {
        var uid = testUid;
        QelCommonLog.Initialize(new QelCommonLogConfig
        {
            GameCode = LogSettings.Instance.developmentGameCode,
            UserIdProvider = () => uid,
            Os = "i",
            Market = "appstore",
            Country = Region.TwoLetterCode,
            VerboseLog = true,
        });
    }

    private void WriteControl(PanelWriter panel)
    {
        Begin(panel, "전송 제어");
        using (panel.Row(ButtonHeight))
        {
            Press(panel, "지금 전송 (Flush)", QelCommonLog.RequestFlush, () => "다음 프레임에 전송합니다");
            if (panel.Button(QelCommonLog.Enabled ? "전송 끄기" : "전송 켜기", PanelStyles.Button))
                QelCommonLog.Enabled = !QelCommonLog.Enabled;
        }
        tests.StageId = WriteField(panel, "stage_id", tests.StageId);
        tests.StageFloorText = WriteField(panel, "stage_floor", tests.StageFloorText);
        tests.LevelText = WriteField(panel, "level", tests.LevelText);
        using (panel.Row(ButtonHeight))
        {
            Press(panel, "SetPlayerContext 적용 (playtime용)", () => QelCommonLog.SetPlayerContext(tests.Level, tests.StageId),
                () => $"level={tests.Level}, current_stage_id={tests.StageId}");
        }
    }

    private void WriteRequests(PanelWriter panel)
    {
        Begin(panel, "요청 목록 로그");
        foreach (var kind in tests.Rows)
        {
            panel.Label(kind.Title, PanelStyles.Note);
            foreach (var row in kind.Rows)
            {
                using (panel.Row(ButtonHeight))
                {
                    foreach (var request in row)
                        Press(panel, request.Label, request.Send, () => Queued(request.Name.Length > 0 ? request.Name : request.Label));
                }
            }
        }
        using (panel.Row(ButtonHeight))
        {
            Press(panel, "신규 이벤트 Log()", TestLogs.New, () => Queued("event/qa"));
            Press(panel, "전체 한 번에", tests.SendAll, () => "요청 목록 12종 전송 (playtime 포함)");
        }

        static string Queued(string name) => $"{name} 큐에 넣음 (대기 {QelCommonLog.PendingCount}건)";
    }

    private void WritePlayTime(PanelWriter panel)
    {
        Begin(panel, "playtime 자동 수집");
        if (QelCommonLog.Runner is not { } runner)
        {
            panel.Label("Runner가 없습니다.", PanelStyles.Note);
            return;
        }
        using (panel.Row(ButtonHeight))
        {
            Press(panel, "백그라운드 진입 (playtime 전송)", runner.SimulatePause, () => "E_STATS playtime 전송 + 큐 저장");
            Press(panel, "복귀", runner.SimulateResume, () => "포그라운드 시간 다시 집계");
        }
        panel.Label("실제 기기에서는 홈 버튼으로 앱을 내렸다 올리면 playtime이 나갑니다. 앱을 강제 종료하면 다음 실행 때 마지막 저장분(30초 간격)이 나갑니다.", PanelStyles.Note);
    }

    private void WriteLog(PanelWriter panel)
    {
        panel.Space(6);
        using (panel.Row())
        {
            sdkOnly = panel.Toggle(sdkOnly, " SDK 로그만", PanelStyles.Toggle, 190);
            autoScroll = panel.Toggle(autoScroll, " 자동 스크롤", PanelStyles.Toggle, 190);
            panel.FlexibleSpace();
            if (panel.Button(largeLog ? "로그 작게" : "로그 크게", PanelStyles.Button, 130))
                largeLog = !largeLog;
            if (panel.Button("복사", PanelStyles.Button, 90))
            {
                Runtime.Current.Application.CopyText(lines.ToText(sdkOnly));
                Toast("로그를 클립보드에 복사했습니다");
            }
            if (panel.Button("지우기", PanelStyles.Button, 100))
                lines.Clear();
        }
        if (lines.Read(snapshot, sdkOnly) && autoScroll)
            logScroll.Y = float.MaxValue;
        using (panel.Scroll(ref logScroll))
        {
            foreach (var line in snapshot)
                panel.Label(line.Text, PanelStyles.For(line.Type));
        }
    }

    // Runs a test. If it throws, the exception is only logged, so that the panel goes on working.
    private void Press(PanelWriter panel, string label, Action work, Func<string> toast)
    {
        if (!panel.Button(label, PanelStyles.Button))
            return;
        try
        {
            work();
            Toast(toast());
        }
        catch (Exception error)
        {
            Log.Error($"{QelCommonLog.Tag} QA 버튼 '{label}' 실패", error);
        }
    }

    private void Toast(string text) => (toastText, toastUntil) = (text, Now + ToastSeconds);
}
