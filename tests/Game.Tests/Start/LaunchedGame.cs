using System.Text.Json.Nodes;
using Engine.Input;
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

/// <summary>Starts the whole game like the program does, but without a window.</summary>
internal sealed class LaunchedGame : IDisposable
{
    private readonly ErrorLog log = new();
    private readonly string folder;
    private bool isKilled;

    /// <param name="folder">the folder with the player's files</param>
    /// <param name="hasAgreed">whether the player has agreed to the terms at an earlier start</param>
    /// <param name="playedElsewhere">the save of another device on which the same player is playing</param>
    /// <param name="farewell">the key of a text that the game shows before it ends</param>
    /// <param name="utcStart">the date and time at the start</param>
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
        Runtime.Settings.SetInt("Review", 1);   // the player has already rated the game
        GameLauncher.Init(farewell);
    }

    public Runtime Runtime { get; }

    public CloudServices Cloud { get; }

    public CloudServices? OtherDevice { get; private set; }

    public GameFramework Framework => (GameFramework)Zantor.Framework.GetInstance();

    /// <summary>All errors that were logged so far.</summary>
    public IReadOnlyList<string> Errors => log.Errors;

    public UIManager Views => Framework.GetUIManager();

    public ModeActivity? Mode => Framework.GetCurrentMode();

    /// <summary>Reads a save as a player could have it. Its run lacks most rooms.</summary>
    public static JsonNode ReadSave() =>
        JsonNode.Parse(File.ReadAllText(Path.Combine(TestContext.CurrentContext.TestDirectory, "Data", "Saves", "version-94.json")))!;

    public void Step(double seconds) => Runtime.Step(seconds);

    /// <summary>Runs frames until the condition holds; fails after this many seconds of game time.</summary>
    public void RunUntil(Func<bool> condition, double atMostSeconds = 60)
    {
        try
        {
            Runtime.Run(Wait.Until(condition), atMostSeconds);
        }
        catch (TimeoutException) when (Errors.Count > 0)
        {
            throw new AssertionException(string.Join('\n', Errors));   // the errors explain why the condition does not hold
        }
    }

    /// <summary>Whether the game is in this mode and nothing covers it any more.</summary>
    public bool IsIn<TMode>()
        where TMode : ModeActivity => Mode is TMode && Mode.GetCurrentPage() != null && !Views.IsLoading;

    /// <summary>Taps the middle of a part of a view. If something lies above it, that gets the tap.</summary>
    public void Tap(Component part)
    {
        Runtime.Input.Tap(TestGame.MiddleOf(part));
        Step(0.1);
    }

    /// <summary>Presses a button of the game pad for a moment.</summary>
    public void Press(PadButton button)
    {
        Runtime.Input.Pad.Set(button, true);
        Step(0.05);
        Runtime.Input.Pad.Set(button, false);
        Step(0.05);
    }

    /// <summary>The message box; null when it is not loaded.</summary>
    public UIPopupMessageBox? Box => Runtime.Scenes.Find<UIPopupMessageBox>();

    /// <summary>Waits for the message with this text key and answers it.</summary>
    public void Answer(string key, bool yes = true)
    {
        RunUntil(() => Box is { } shown && shown.text_message.LabelKey == key);
        var box = Box!;
        (yes ? box.button_only_ok.Entity.ActiveSelf ? box.button_only_ok : box.button_ok : box.button_cancel).Click();
        Step(0.1);
    }

    /// <summary>Lets another device of the same player take the account over.</summary>
    /// <param name="save">the save that the other device has uploaded, if any</param>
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

    /// <summary>Ends all lessons, so that nothing interrupts the player any more.</summary>
    public void LearnEverything()
    {
        var data = DataBase.Current;
        AutoPlayer.KnownLessons.Complete();
        AutoPlayer.GrownPlayer.RaiseCamp(data.GetRecord().GetRecord(RecordType.TopDungeon, 0) + 1);
        data.GetSchedule().GetSchedule(ScheduleDataId.DailyAttendance).SetToTomorrow();
        if (data.GetLobby().GetEquipment().FindBetterCompanion() is var companion && companion.IsValid())
            data.GetLobby().GetEquipment().SetEquipped(EquipCategory.MovingWeapon, companion.GetUid());
    }

    /// <summary>Ends the game like a power cut. Returns the folder with the files that are left for the next start.</summary>
    public string Kill() => Kill(folder);

    /// <summary>Like <see cref="Kill()"/>, but only with the files of this folder.</summary>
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
