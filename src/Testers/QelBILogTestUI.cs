/*
 * Draws a panel for sending analytics logs through QelBILogHelper, one at a time or by way of its
 * queue, and shows the related lines of the engine's log. The upper part edits the values that the
 * buttons send; the fields in the single section also feed the bulk section. Press holds back the
 * sending buttons until the panel's own Initialize button has been used. Results aren't returned
 * to the panel: OnLogMessage picks up engine log entries that contain the tag and appends them to
 * the text shown at the bottom.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Engine.UI.Panels;
using Sdk.Logs;

namespace Testers;

internal sealed class QelBILogTestUI : TesterPanel
{
    private const string Tag = "[QelBILogHelper]";
    /// <summary>
    /// Above this many characters the text is cut to the last KeptLog. At 5001 it drops to 3000, so
    /// the next cut comes only after more than 2000 new characters, not with each line.
    /// </summary>
    private const int LongestLog = 5000;
    private const int KeptLog = 3000;

    private static readonly PanelStyle text = PanelStyle.Label with { Wraps = true };

    private readonly Lock logLock = new();   // needed because several threads write to the engine's log
    private string logText = "";
    private Vector2 scroll;
    private Vector2 logScroll;

    private string userId = "test_user_123";
    /// <summary>
    /// Starts with the game code from the shared settings; edits here stay in the panel until
    /// Initialize passes them on.
    /// </summary>
    private int gameCode = LogSettings.Instance.gameCode;
    private bool isService;
    /// <summary>
    /// Records only that this panel has called Initialize, not that the helper reported success or
    /// was started elsewhere.
    /// </summary>
    private bool isInitialized;
    private string country = "KR";
    private string os = "a";
    private string version = "1.0.58";
    private string market = "google";
    private bool sendIsCreated;
    private string priceKrw = "11000";
    private string price = "3900";
    private string paymentId = "payment_001";
    private string receipt = "";
    private bool paymentIsCreated;
    private string statsMsg = "level_up";
    private string statsVars = "{\"level\":10}";
    private string actionMsg = "button_click";
    private string actionVars = "{\"button\":\"shop\"}";

    private static QelBILogHelper Client => QelBILogHelper.Instance;

    protected override void OnStart() => Log.Written += OnLogMessage;

    protected override void OnDestroyed() => Log.Written -= OnLogMessage;

    protected override void Write(PanelWriter panel)
    {
        // Enlarges the controls on wide panels and never shrinks them: a width of 1600 gives 2, a
        // width of 600 still gives 1.
        panel.Scale = MathF.Max(1, panel.Width / 800);
        // The controls get 65% of the height and the log the rest, so 650 and 350 out of 1000.
        var height = panel.Height * 0.65f;
        using (panel.Area(new Rect(0, 0, panel.Width, height)))
        using (panel.Scroll(ref scroll, height))
        {
            panel.Label("<size=20><b>QelBILogHelper 테스트 UI</b></size>");
            WriteStart(panel);
            WriteSingle(panel);
            WriteBulk(panel);
        }
        using (panel.Area(new Rect(0, height, panel.Width, panel.Height - height), PanelStyle.Box))
        {
            using (panel.Row())
            {
                panel.Label("<b>로그 출력</b>");
                panel.FlexibleSpace();
                if (panel.Button("Clear", width: 80))
                    SetLog("");
            }
            // Tags are off here, unlike in the headings, so that angle brackets in a logged
            // message show as plain text.
            using (panel.Scroll(ref logScroll))
                panel.Label(logText, text with { HasTags = false });
        }
    }

    /// <summary>
    /// Returns the text after this draw's edits, which the caller has to store back in its field.
    /// </summary>
    private static string WriteField(PanelWriter panel, string name, string value)
    {
        using (panel.Row())
        {
            panel.Label(name, text, 120);
            return panel.TextField(value);
        }
    }

    private static bool WriteToggle(PanelWriter panel, string name, string caption, bool value)
    {
        using (panel.Row())
        {
            panel.Label(name, text, 120);
            return panel.Toggle(value, caption);
        }
    }

    /// <summary>
    /// Takes only digits with an optional sign in front. "-5" gives -5, while "", "1,000", "12a"
    /// and numbers too large for an int give 0.
    /// </summary>
    private static int ReadNumber(string digits) => int.TryParse(digits, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : 0;

    private void WriteStart(PanelWriter panel)
    {
        panel.Label("<b>1. 초기화 설정</b>");
        userId = WriteField(panel, "User ID:", userId);
        // The text is parsed again on each draw, so emptying the field turns it into 0.
        gameCode = ReadNumber(WriteField(panel, "Game Code:", gameCode.ToString(CultureInfo.InvariantCulture)));
        isService = WriteToggle(panel, "isService:", isService ? "LIVE" : "DEV", isService);
        if (panel.Button(isInitialized ? "재초기화" : "Initialize"))
        {
            // The user ID goes in as a function, so later edits count whenever the helper asks for
            // it. The other two are passed by value and need another press to change.
            Client.Initialize(() => userId, isService, gameCode);
            isInitialized = true;
            // The tag is what brings this line into the panel's own log; without it OnLogMessage
            // would drop the entry.
            Log.Info($"{Tag} Initialize 호출 - UserId: {userId}, GameCode: {gameCode}, IsService: {isService}");
        }
        // The queue is asked for its count only after Initialize; before that just the warning is
        // shown.
        panel.Label(isInitialized ? $"<color=green>초기화됨 (Queue: {Client.QueueCount})</color>" : "<color=red>미초기화</color>");
    }

    private void WriteSingle(PanelWriter panel)
    {
        panel.Label("<b>2. 단건 전송 (/v1)</b>");
        country = WriteField(panel, "Country:", country);
        os = WriteField(panel, "OS:", os);
        version = WriteField(panel, "Version:", version);
        sendIsCreated = WriteToggle(panel, "IsCreated:", "시간 표시 여부", sendIsCreated);
        market = WriteField(panel, "Market:", market);
        using (panel.Row())
        {
            // The lambdas read the fields when the button is pressed, so they send what is typed
            // at that moment.
            Press(panel, "SendAccessLog", () => Client.SendAccessLog(country, os, market, sendIsCreated));
            Press(panel, "SendRegisterLog", () => Client.SendRegisterLog(country, os, market, sendIsCreated));
        }
        panel.Label("--- E_USER_PAY 파라미터 ---");
        priceKrw = WriteField(panel, "Price (KRW):", priceKrw);
        price = WriteField(panel, "Price:", price);
        paymentId = WriteField(panel, "Payment ID:", paymentId);
        paymentIsCreated = WriteToggle(panel, "IsCreated:", "시간 표시 여부", paymentIsCreated);
        receipt = WriteField(panel, "Receipt:", receipt);
        // Both prices are kept as text while being typed and become numbers only at the press;
        // anything ReadNumber can't read is sent as 0.
        Press(panel, "SendPaymentLog", () => Client.SendPaymentLog(ReadNumber(priceKrw), market, ReadNumber(price), paymentId, receipt, paymentIsCreated));
        panel.Label("--- E_STATS / E_USER_ACTION 파라미터 ---");
        statsMsg = WriteField(panel, "Stats Msg:", statsMsg);
        statsVars = WriteField(panel, "Stats Vars:", statsVars);
        Press(panel, "SendStatsLog", () => Client.SendStatsLog(statsMsg, statsVars));
        actionMsg = WriteField(panel, "Action Msg:", actionMsg);
        actionVars = WriteField(panel, "Action Vars:", actionVars);
        Press(panel, "SendUserActionLog", () => Client.SendUserActionLog(actionMsg, actionVars));
    }

    private void WriteBulk(PanelWriter panel)
    {
        panel.Label("<b>3. Bulk 전송 (/v2)</b>");
        using (panel.Row())
        {
            Press(panel, "QueueAccessLog", () => Client.QueueAccessLog(country, os, version, market));
            Press(panel, "QueueRegisterLog", () => Client.QueueRegisterLog(country, os, version, market));
        }
        using (panel.Row())
        {
            Press(panel, "QueuePaymentLog", () => Client.QueuePaymentLog(ReadNumber(priceKrw), market, ReadNumber(price), paymentId, receipt));
            Press(panel, "QueueStatsLog", () => Client.QueueStatsLog(statsMsg, statsVars));
            Press(panel, "QueueUserActionLog", () => Client.QueueUserActionLog(actionMsg, actionVars));
        }
        // Shows 0 before Initialize instead of asking the helper. The 100 is fixed text and
        // doesn't follow any setting.
        panel.Label($"현재 큐 크기: <b>{(isInitialized ? Client.QueueCount : 0)}</b> / 100");
        Press(panel, "FlushLogs (Bulk 전송)", Client.FlushLogsAsync);
        using (panel.Row())
        {
            Press(panel, "5개 랜덤 로그 큐잉", () => QueueRandom(5));
            Press(panel, "10개 랜덤 로그 큐잉", () => QueueRandom(10));
        }
    }

    /// <summary>
    /// Draws the button in any case but runs the action only after Initialize. Otherwise it logs a
    /// warning with the tag, so the hint also appears in the panel.
    /// </summary>
    private void Press(PanelWriter panel, string name, Action action)
    {
        if (!panel.Button(name))
            return;
        if (isInitialized)
            action();
        else
            Log.Warning($"{Tag} 먼저 Initialize를 실행하세요!");
    }

    private void QueueRandom(int count)
    {
        var random = Runtime.Current.Random;
        for (var i = 0; i < count; i++)
        {
            // Picks one of the five kinds of log; whatever isn't 0 to 3 falls to the default case.
            switch (random.Range(0, 5))
            {
                case 0:
                    Client.QueueAccessLog(country, os, version, market);
                    break;
                case 1:
                    Client.QueueRegisterLog(country, os, version, market);
                    break;
                case 2:
                    // One draw gives both prices, the second by whole-number division: 12345 is
                    // sent with 1234.
                    var randomPrice = random.Range(1000, 50000);
                    Client.QueuePaymentLog(randomPrice, market, randomPrice / 10, $"payment_{i}", "", "product_random");
                    break;
                case 3:
                    // The doubled braces stand for single ones, so an index of 3 gives
                    // {"index":3}. The index starts at 0 again with each press, so the names
                    // recur.
                    Client.QueueStatsLog($"random_stats_{i}", $"{{\"index\":{i}}}");
                    break;
                default:
                    Client.QueueUserActionLog($"random_action_{i}", $"{{\"index\":{i}}}");
                    break;
            }
        }
        Log.Info($"{Tag} {count}개 랜덤 로그가 큐에 추가됨");
    }

    /// <summary>
    /// Runs for each entry in the engine's log and keeps those with the tag. It must not log with
    /// the tag itself, as that entry would come straight back here.
    /// </summary>
    private void OnLogMessage(LogEntry entry)
    {
        if (!entry.Message.Contains(Tag, StringComparison.Ordinal))
            return;
        var line = string.Create(CultureInfo.InvariantCulture, $"[{Runtime.Current.Clock.UtcNow.ToLocalTime():HH:mm:ss}] {entry.Message}\n");
        // Appending and cutting read the text and then replace it, so both happen under one lock;
        // two threads could otherwise lose each other's lines.
        lock (logLock)
        {
            logText += line;
            // Cuts by characters, not lines, so the oldest line left may begin in the middle.
            if (logText.Length > LongestLog)
                logText = logText[^KeptLog..];
        }
    }

    private void SetLog(string value)
    {
        // Takes the same lock, so that a clear can't fall in the middle of an append and be undone
        // by it.
        lock (logLock)
            logText = value;
    }
}
