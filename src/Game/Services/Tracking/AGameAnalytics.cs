/*
 * Sends design, progression, resource and business reports, and keeps the player's groups, called
 * dimensions, in the stored settings. SetDimension stores a group at once but reports it only
 * after Introduce has run. Introduce first reports the groups stored so far, so a group chosen
 * earlier is not lost. The money group moves from newcomer to ad watcher to payer, and the chapter
 * group follows the TopDungeon score.
 */
using System.Globalization;
using System.Text.Json;
using Game.Services.Consent;
using Sdk.Analytics;

namespace Game.Services.Tracking;

/// <summary>
/// Reports how far players come and what they earn and spend. The stored settings keep the groups in which this player is
/// counted: by the money spent, and by the progress.
/// </summary>
public sealed class AGameAnalytics() : AnalyticsTracker(AnalyticsServices.Current.GameAnalytics)
{
    private const string UserKey = "DimensionUser";
    private const string ChapterKey = "DimensionChapter";
    private const string Newcomer = "UserFree";
    private const string Payer = "UserIAP";
    private const string Watcher = "UserAd";

    /// <summary>
    /// The position decides the number the service sees: DimensionUser is "dimension 1" and
    /// DimensionChapter "dimension 2". Reordering the list would mix up the groups.
    /// </summary>
    private static readonly string[] dimensions = [UserKey, ChapterKey, "DimensionLogin"];

    /// <summary>
    /// False until Introduce has reported the stored groups. Until then SetDimension only stores.
    /// </summary>
    private bool knowsDimensions;

    protected override bool IsAllowed => AgreementPrefs.AllowsReports;

    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    public override void LogEvent(EventParam param)
    {
        if (param.Name == "Signup")
            SetDimension(UserKey, Newcomer);
        else if (param.Name == "Login" && DataBase.HasLoaded && !Stored.Has(UserKey))
            SetDimension(UserKey, FindGroup());   // the player has brought his save from another device
        else if (param.Name == "TutorialComplete")
            SetDimension(ChapterKey, "Chapter1");
        // Empty parts are dropped so that no double colon arises: the name "Review" with an empty
        // Param1 and "5" as Param2 gives "event:Review:5", which ReportDesign turns into lower
        // case.
        var id = string.Join(':', new[] { "event", param.Name, param.Param1, param.Param2 }.Where(part => !string.IsNullOrEmpty(part)));
        ReportDesign(id, param.Value);
    }

    public override void LogStep(string step) => ReportDesign($"ob:{step}");

    public override void LogProgressionStart(ContentsParam param) => ReportProgression("start", param);

    public override void LogProgressionComplete(ContentsParam param)
    {
        if (param.Contents == "Ad")
            CountAsWatcher();
        ReportProgression("complete", param);
    }

    public override void LogProgressionFail(ContentsParam param)
    {
        var run = DataBase.Current.GetDungeon();
        if (param.Contents == "Dungeon" && run.IsInProgress() && run.GetStage().GetCurrentRoom().GetRoomCategory() == RoomCategory.Goal)
        {
            ReportDesign($"dungeon:fail:weapon_{run.GetHero().GetFixedWeapon().GetId()}");
            CountAsWatcher();
        }
        ReportProgression("fail", param);
    }

    public override void LogCurrencyEarned(CurrencyParam param) => ReportResource("source", param);

    public override void LogCurrencySpent(CurrencyParam param) => ReportResource("sink", param);

    public override void LogScore(ScoreParam param)
    {
        if (param.Contents == "TopDungeon")
        {
            var tables = this.GetTableStore();
            // The score is the id of a dungeon, and the chapter is the area of the one after it.
            // If the next dungeon lies in area 4, the group becomes "Chapter4"; if there is no
            // valid next one, the stored chapter stays.
            var next = tables.FindDungeon(tables.FindDungeon(param.Score).NextDungeon);
            if (next.IsValid())
                SetDimension(ChapterKey, string.Create(CultureInfo.InvariantCulture, $"Chapter{next.Area}"));
        }
        ReportDesign($"top:{param.Contents}", param.Score);
    }

    public override void LogPurchase(InAppPurchaseParam param)
    {
        // A web store purchase changes no group and sends no business report here.
        if (param.IsWebStore)
            return;
        SetDimension(UserKey, Payer);
        var (data, signature) = ReadReceipt(param.Receipt);
        // The amount is sent in hundredths as a whole number, so a price of 2.5 becomes 250 and
        // smaller fractions are cut off.
        Report("business", ("currency", param.Currency), ("amount", (int)(param.Price * 100)), ("item_type", "IAP"), ("item_id", param.Pid),
            ("cart_type", "Default"), ("receipt", data), ("signature", signature));
    }

    protected override void Introduce(string userId)
    {
        base.Introduce(userId);
        foreach (var key in dimensions.Where(Stored.Has))
            Service.Report(NameOf(key), ("value", Stored.GetText(key)));
        // Set only after the loop, when the service has the stored values and later changes can be
        // sent one by one.
        knowsDimensions = true;
    }

    protected override void Identify(string userId) => Service.Report("set custom user id", ("user_id", userId));

    // A receipt holds the store's data about the order, and a signature.
    private static (string Data, string Signature) ReadReceipt(string receipt)
    {
        try
        {
            using var outer = JsonDocument.Parse(receipt);
            // Payload is a text that itself contains JSON, hence the second parse. A null Payload
            // becomes an empty text, which fails to parse and ends in the catch below.
            using var payload = JsonDocument.Parse(outer.RootElement.GetProperty("Payload").GetString() ?? "");
            return (payload.RootElement.GetProperty("json").ToString(), payload.RootElement.GetProperty("signature").ToString());
        }
        catch (Exception error) when (error is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            Log.Error($"Receipt Parsing Error {error.Message}");
            // The purchase is still reported, only with an empty receipt and signature.
            return ("", "");
        }
    }

    private static string NameOf(string dimension) => string.Create(CultureInfo.InvariantCulture, $"dimension {Array.IndexOf(dimensions, dimension) + 1}");

    /// <summary>
    /// Rebuilds the group from the save, with payment ranking first: a player who has both paid and
    /// watched advertisements is a payer.
    /// </summary>
    private static string FindGroup() =>
        !DataBase.Current.GetStore().GetStoreIAP().HasNoPurchase() ? Payer : DataBase.Current.GetRecord().GetRecord(RecordType.Ads, 0) > 0 ? Watcher : Newcomer;

    private void CountAsWatcher()
    {
        // A payer stays a payer, however many advertisements follow.
        if (Stored.GetText(UserKey) != Payer)
            SetDimension(UserKey, Watcher);
    }

    private void SetDimension(string key, string value)
    {
        Stored.SetText(key, value);
        if (knowsDimensions)
            Report(NameOf(key), ("value", value));
    }

    private void ReportDesign(string id, float? value = null)
    {
        id = id.ToLowerInvariant();
        // Only a null value is left out; 0 is a real value and is sent.
        if (value is { } known)
            Report("design", ("id", id), ("value", known));
        else
            Report("design", ("id", id));
    }

    private void ReportProgression(string status, in ContentsParam param) =>
        Report($"progression {status}", ("1", param.Contents), ("2", param.Progress), ("3", param.Desc), ("score", param.Score));

    private void ReportResource(string flow, in CurrencyParam param) =>
        Report($"resource {flow}", ("currency", param.Currency), ("amount", param.CurrencyAmount), ("item_type", param.Contents), ("item_id", param.ItemId));
}
