using System.Globalization;

namespace Sdk.Logs.Testing;

/// <summary>One log of each kind, which testers can send. All of them have the field "qa_test".</summary>
internal sealed class TestLogs
{
    private static readonly CommonLogLoadout loadout = new([512], [123], [2342], [1, 2, 3], [123]);
    private static readonly CommonLogShopItem weapon = new("weapon_fixed", 23, "SS", 450);
    private static readonly CommonLogShopItem relic = new("relic", 7, "A", 120);

    private static readonly Dictionary<string, object?> extra = new() { ["qa_test"] = true };

    public TestLogs()
    {
        Rows =
        [
            new("E_USER_ACTION",
            [
                [new("stage/enter", () => Enter(loadout)), new("stage/giveup", GiveUp)],
                [new("stage/clear/success", () => Clear(true, 300)), new("stage/clear/fail", () => Clear(false, 120))],
                [new("착용정보 비움 (빈 배열)", () => Enter(new CommonLogLoadout([], [], [], [], [])), "stage/enter"), new("hero/upgrade", () => Upgrade(("power", 30), ("hp", 12)))],
                [new("currency/cash/incr", Earn), new("currency/cash/decr", Spend)],
            ]),
            new("E_USER_PAY · E_REGISTER · E_ACCESS",
            [
                [new("E_USER_PAY (15000)", Pay, "E_USER_PAY"), new("E_REGISTER", Register), new("E_ACCESS", Access)],
            ]),
            new("E_STATS",
            [
                [new("shop/show", () => Show(weapon, relic)), new("shop/buy", Buy)],
            ]),
        ];
    }

    public string StageId { get; set; } = "1-1";

    public string StageFloorText { get; set; } = "2";

    public string LevelText { get; set; } = "21";

    public int Level => Read(LevelText);

    /// <summary>The buttons, grouped by the kind of log.</summary>
    public IReadOnlyList<Kind> Rows { get; }

    private int Floor => Read(StageFloorText);

    public static void New() =>
        QelCommonLog.Log("event/qa", new OrderedDictionary<string, object?> { ["qa_test"] = true, ["step"] = 1 }, CommonLogCodes.UserAction);

    public static void Burst()
    {
        for (var i = 0; i < 150; i++)
            QelCommonLog.Log("qa/burst", new OrderedDictionary<string, object?> { ["qa_test"] = true, ["index"] = i }, CommonLogCodes.UserAction);
    }

    public static void FromThread() =>
        ThreadPool.QueueUserWorkItem(_ => QelCommonLog.LogCurrencyIncrease("cash", 1, "qa_thread", extra));

    public void SendAll()
    {
        Enter(loadout);
        GiveUp();
        Clear(true, 300);
        Clear(false, 120);
        Upgrade(("power", 30));
        Earn();
        Spend();
        Pay();
        Register();
        Access();
        Show(weapon);
        Buy();
        QelCommonLog.SetPlayerContext(Level, StageId);
        QelCommonLog.Runner?.SimulatePause();
        QelCommonLog.Runner?.SimulateResume();
        QelCommonLog.RequestFlush();
    }

    private static int Read(string text) => int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : 0;

    private static void Earn() => QelCommonLog.LogCurrencyIncrease("cash", 30, "stageClear", extra);

    private static void Spend() => QelCommonLog.LogCurrencyDecrease("cash", 100, "shopBuy", extra);

    private static void Pay() => QelCommonLog.LogPayment(15000, "com.ambergate.qa", 9.99m, "USD", "QA_ITEM", "US$9.99", extra);

    private static void Register() => QelCommonLog.Register("qa_source", extra);

    private static void Access() => QelCommonLog.Access(extra);

    private void Enter(CommonLogLoadout carried) => QelCommonLog.LogStageEnter(StageId, carried, extra);

    private void GiveUp() => QelCommonLog.LogStageGiveUp(Level, StageId, Floor, 300, loadout, extra);

    private void Clear(bool success, int seconds) => QelCommonLog.LogStageClear(success, Level, StageId, Floor, seconds, loadout, extra);

    private void Upgrade(params (string Stat, int Points)[] stats) =>
        QelCommonLog.LogHeroUpgrade(Level, stats.ToDictionary(stat => stat.Stat, stat => stat.Points), extra);

    private void Show(params CommonLogShopItem[] items) => QelCommonLog.LogShopShow(StageId, Floor, items, extra);

    private void Buy() => QelCommonLog.LogShopBuy(StageId, Floor, weapon, extra);

    public sealed record Kind(string Title, Request[][] Rows);

    /// <param name="Label">the text of the button</param>
    /// <param name="Send">makes the log</param>
    /// <param name="Name">the name that the tester is shown afterwards; empty for the label</param>
    public sealed record Request(string Label, Action Send, string Name = "");
}
