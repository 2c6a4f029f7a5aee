using System.Text.Json.Nodes;
using Engine.Storage;
using Game.Platform;
using Game.Platform.Accounts;
using Game.Platform.Saves;
using Game.Services.Consent;
using Game.Start;
using Game.Tests.Data;
using Game.UI.Common;
using Sdk.Remote;

namespace Game.Tests.Start;

/// <summary>The whole game as the program starts it, without a window. What the player has done lies in the folder.</summary>
internal sealed class LaunchedGame : IDisposable
{
    private readonly ErrorLog log = new();
    private readonly string folder;
    private bool isKilled;

    /// <param name="folder">Where the player's files lie.</param>
    /// <param name="hasAgreed">Whether he has said yes to the terms at an earlier start.</param>
    /// <param name="playedElsewhere">The save with which another device of the same player is in the middle of a game.</param>
    /// <param name="farewell">The key of a text that is all the game has to say.</param>
    /// <param name="utcStart">What the calendar says.</param>
    /// <param name="content">Where the files of the game lie, if they are not those of the build.</param>
    /// <param name="device">One of several that the player has.</param>
    public LaunchedGame(string folder, bool hasAgreed = true, JsonNode? playedElsewhere = null, string? farewell = null, DateTime? utcStart = null, string? content = null, DataFolder? device = null)
    {
        this.folder = folder;
        var data = device ?? new DataFolder(folder);
        var options = new RuntimeOptions { DataFolder = data, RandomSeed = 1, UtcStart = utcStart };
        Runtime = new Runtime(content == null ? options : options with { ContentFolder = content });
        Cloud = CloudServices.Current = CloudServices.OpenLocal(data);
        if (playedElsewhere != null)
            PlayElsewhere(playedElsewhere);
        FirebaseRemoteConfigHelper.Instance = new FirebaseRemoteConfigHelper(new FileRemoteConfig(Path.Combine(folder, "remote.json")));
        if (hasAgreed)
            AgreementPrefs.SaveAgreement(terms: true, privacy: true, optional: false);
        Runtime.Settings.SetInt("Review", 1);   // he has given his stars
        GameLauncher.Init(farewell);
    }

    public Runtime Runtime { get; }

    public CloudServices Cloud { get; }

    public CloudServices? OtherDevice { get; private set; }

    public GameFramework Framework => (GameFramework)Zantor.Framework.GetInstance();

    /// <summary>What was logged as an error so far.</summary>
    public IReadOnlyList<string> Errors => log.Errors;

    public UIManager Views => Framework.GetUIManager();

    public ModeActivity? Mode => Framework.GetCurrentMode();

    /// <summary>A save that somebody could have. Its run lacks most of its rooms.</summary>
    public static JsonNode ReadSave() =>
        JsonNode.Parse(File.ReadAllText(Path.Combine(TestContext.CurrentContext.TestDirectory, "Data", "Saves", "version-94.json")))!;

    public void Step(double seconds) => Runtime.Step(seconds);

    /// <summary>Runs frames until the condition holds; fails after that many seconds of game.</summary>
    public void RunUntil(Func<bool> condition, double atMostSeconds = 60)
    {
        try
        {
            Runtime.Run(Wait.Until(condition), atMostSeconds);
        }
        catch (TimeoutException) when (Errors.Count > 0)
        {
            throw new AssertionException(string.Join('\n', Errors));   // they tell why
        }
    }

    /// <summary>Whether the player has arrived in that mode, and nothing covers it any more.</summary>
    public bool IsIn<TMode>()
        where TMode : ModeActivity => Mode is TMode && Mode.GetCurrentPage() != null && !Views.IsLoading;

    /// <summary>Touches the middle of a view's part, where something else may lie above it.</summary>
    public void Tap(Component part)
    {
        Runtime.Input.Tap(TestGame.MiddleOf(part));
        Step(0.1);
    }

    /// <summary>What the game asks or tells.</summary>
    public UIPopupMessageBox? Box => Runtime.Scenes.Find<UIPopupMessageBox>();

    /// <summary>Waits for the message of that text key and answers it.</summary>
    public void Answer(string key, bool yes = true)
    {
        RunUntil(() => Box is { } shown && shown.text_message.LabelKey == key);
        var box = Box!;
        (yes ? box.button_only_ok.Entity.ActiveSelf ? box.button_only_ok : box.button_ok : box.button_cancel).Click();
        Step(0.1);
    }

    /// <summary>Another device of the same player takes the account over.</summary>
    /// <param name="save">What it has uploaded, if anything.</param>
    public void PlayElsewhere(JsonNode? save = null)
    {
        OtherDevice = CloudServices.Current = CloudServices.OpenLocal(new DataFolder(folder, "other"));
        Runtime.Run(AuthService.EnsureSignedInAsync());
        Runtime.Run(OtherDevice.Session.ClaimSessionAsync());
        if (save != null)
            Runtime.Run(new FirestoreCloudSave(OtherDevice).SaveAsync(save.ToJsonString(), 1));
        OtherDevice.Session.StartWatching();
        CloudServices.Current = Cloud;
    }

    /// <summary>From now on the player knows everything, and nothing gets in the way.</summary>
    public void LearnEverything()
    {
        var data = DataBase.Current;
        AutoPlayer.KnownLessons.Complete();
        AutoPlayer.GrownPlayer.RaiseCamp(data.GetRecord().GetRecord(RecordType.TopDungeon, 0) + 1);
        data.GetSchedule().GetSchedule(ScheduleDataId.DailyAttendance).SetToTomorrow();
        if (data.GetLobby().GetEquipment().FindBetterCompanion() is var companion && companion.IsValid())
            data.GetLobby().GetEquipment().SetEquipped(EquipCategory.MovingWeapon, companion.GetUid());
    }

    /// <summary>Ends the process at this moment, without a last word. Tells where the next one finds what this one has left.</summary>
    public string Kill() => Kill(folder);

    /// <summary>As <see cref="Kill()"/>, of the files in that folder alone.</summary>
    public string Kill(string part)
    {
        isKilled = true;
        var copy = part + "-killed";
        PowerCut.Copy(part, copy);
        return copy;
    }

    public void ExpectError(string text) => log.Expect(text);

    public void ForgetErrors(params string[] texts) => log.Forget(texts);

    public void Dispose()
    {
        if (!isKilled)
            Runtime.Application.End();
        Runtime.Dispose();
        Cloud.Dispose();
        OtherDevice?.Dispose();
        if (isKilled)
            log.Forget();
        log.Dispose();
    }
}
