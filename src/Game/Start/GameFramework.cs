using Game.Platform;
using Game.Platform.Accounts;
using Game.Play;
using Game.Rooms;
using Game.Services.Ads;
using Game.Services.Consent;
using Game.Services.Device;
using Game.Services.Purchases;
using Game.Services.Remote;
using Game.Sound;
using Game.Start.Practice;
using Game.Start.Title;
using Game.Stats;
using Game.UI.Common;
using Game.UI.Pages;
using Game.UI.Start;
using Sdk.Ads;
using Sdk.Ads.House;
using Sdk.Consent;
using Sdk.Rating;

namespace Game.Start;

/// <summary>The root of this game: starts it, holds what outlives every mode and scene, and changes from one mode to the next.</summary>
public class GameFramework : Framework, IGameFramework
{
    private const double SecondsForConsent = 60;
    private const double SecondsToRead = 30;

    private int changes;   // the number of the last change of mode that was asked for
    private int changed;   // the number of the last change of mode that was carried out
    private bool isWatchingSession;
    private bool isTakenOver;

    /// <summary>The key of a text that is shown instead of the game when the game cannot be played.</summary>
    public string? Farewell { get; init; }

    public GameFramework()
    {
        SetService(new CombatRate());
        SetService<IPlayPages>(new PlayPages());
        SetService<Func<DungeonMode, IStageRooms>>(mode => new StageRooms(mode));
    }

    /// <summary>The player's id while no account is signed in.</summary>
    public static string GetUniqueUserId() => Runtime.Current.Settings.GetText("UniqueUserId", Runtime.Current.DeviceId);

    public static string GetUserId() => AuthService.UserId;

    public static bool IsSignedIn() => AuthService.IsSignedIn;

    public void EnterPractice() => ChangeMode<PracticeMode>();

    protected override void OnStart()
    {
        Runtime.Current.Application.AddressRefused += () => Tell("Link_Copied").Forget();
        OnStartGameAsync().Forget();
    }

    public Task Login() => DataBase.Current.Load();

    public void GotoTitle() => Goto<TitleMode>();

    public void GotoLobby() => Goto<LobbyMode>();

    public void EnterDungeon() => Goto<DungeonMode>();

    public async Task ExitGame()
    {
        if (!await Ask(DataBase.Run?.IsSubDungeon() == true ? "ExitSideRun" : "ExitGame", suggestsCancel: true))
            return;
        DataBase.Current.SaveAndStop();
        Runtime.Current.Application.Quit();
    }

    /// <summary>Shows a text and waits for OK.</summary>
    /// <param name="key">the key of the text</param>
    /// <param name="value">replaces "{Value}" in the text</param>
    public Task Tell(string key, string value = "") => Show(key, hasChoice: false, value);

    /// <summary>Asks a question and returns true for OK. The key names the text of the question.</summary>
    public Task<bool> Ask(string key, bool suggestsCancel = false) => Show(key, hasChoice: true, suggestsCancel: suggestsCancel);

    /// <summary>Tells why the game cannot go on, and ends it.</summary>
    public async Task EndWith(string key)
    {
        await Tell(key);
        Runtime.Current.Application.Quit();
    }

    public async Task WatchSession()
    {
        if (isWatchingSession)
            return;
        isWatchingSession = true;
        await Wait.Until(() => DataBase.Current.SessionLost);
        await EndAfterTakeover();
    }

    /// <summary>Tells the player that another device has taken over the account, and ends the game.</summary>
    public async Task EndAfterTakeover()
    {
        if (isTakenOver)
            return;
        isTakenOver = true;
        var told = MakeLasting<UIPopupSession>().ShowSessionExit();
        await Wait.Until(() => told.IsCompleted, SecondsToRead);
        Runtime.Current.Application.Quit();
    }

    public async Task LeaveBrokenRun()
    {
        if (changes != changed || GetCurrentMode()?.IsFinished() == true)
            return;   // no message, as the run is ending anyway; it may have failed only because another save was loaded
        GetUIManager().HideLoading();
        await Tell("Run_Failed");
        DataBase.Current.BreakOffRun();
        DataBase.Current.SaveNow();
        GotoLobby();
    }

    protected override void OnModeFailed(ModeActivity mode)
    {
        base.OnModeFailed(mode);
        if (GetCurrentMode() == null)   // if there is a mode, another change has already begun
            (mode is DungeonMode ? LeaveBrokenRun() : EndWith("Load_Failed")).Forget();
    }

    /// <summary>Makes all services. If one fails, the game goes on without it.</summary>
    private async Task StartServices(HouseSettings advertising)
    {
        var hub = Entity.Add(new ATracking());
        SetService<ITracker>(hub);
        foreach (var tracker in new Tracker[] { new AFirebase(), new AFacebook(), new AAppsFlyer(), new AGameAnalytics(), new ATavrin() })
            hub.Register(Entity.Add(tracker));
        hub.LogEvent(new EventParam(IsUnique: true, "FirstOpen"));
        await Wait.ForTime();
        SetService(new Entity("DataBase", Entity).Add(new DataBase())).Replaced += GotoTitle;
        foreach (var start in (Action[])
        [
            () => SetService(Entity.Add(new AHaptic())),
            () => Entity.Add(new SaveReports()),
            () => SetService(Entity.Add(new APush())),
            () => SetService(Entity.Add(new AReview { ShowForm = RatingConfig.Instance.ratingUrl is { Length: > 0 } page ? () => RatingForm.Ask(page) : null })),
            () => SetService(Entity.Add(new InApp(Runtime.Current.Options.IsForTesters ? Entity.Add(new TestStore()) : null))),
            () => SetService(Entity.Add(new RemoteConfigGameAnalytics())),
            () => SetService(Entity.Add(new RemoteConfigFirebase())),
            () => DataBase.Current.DayBegan += SetService(Entity.Add(new UserState())).ResetDailyCounters,
            () => SetService(new AdService(ChooseAdvertising(advertising))),
        ])
        {
            await Wait.ForTime();
            Try(start);
        }
        if (Runtime.Current.Options.IsForTesters && CloudServices.Current.Accounts is LocalAccounts accounts)
            accounts.ChooseIdentity = provider => IdentityPanel.Ask(provider, accounts.FindIdentities(provider));
    }

    // Chooses who shows advertisements. Without an advertising network every reward is given at once.
    private IAdProvider ChooseAdvertising(HouseSettings settings)
    {
        if (!settings.isOn)
        {
            Log.Info("Nobody shows advertisements: every reward is given at once");
            return Entity.Add(new AdEmpty());
        }
        QelMaxHelper.Network = new HouseNetwork(settings, Runtime.Current.Options.RandomSeed) { Sounds = this.GetSoundManager()?.GetAdGroup() };
        return Entity.Add(new Applovin([.. settings.units.Select(unit => new AdUnitSheetData(unit.type, unit.id, unit.tier))]));
    }

    private static void Try(Action start)
    {
        try
        {
            start();
        }
        catch (Exception exception)
        {
            Log.Error("A service could not start", exception);
        }
    }

    private async Task OnStartGameAsync()
    {
        try
        {
            TextQueries.BuildDictionary(GetTableStore());
            await ShowTitle();
            await Wait.ForTime();
            if (Farewell != null)
                await EndWith(Farewell);
            else if (await Entity.Add(new StorageAlarm()).AllowsStart(this))
                await Start();
            else
                Runtime.Current.Application.Quit();
        }
        catch (Exception exception)
        {
            Log.Error("The game cannot start", exception);
            await EndWith("Load_Failed");
        }
    }

    private async Task Start()
    {
        var advertising = await Runtime.Current.Background.Run(HouseSettings.Read);
        await AskForAdvertising(advertising);
        if (!AgreementPrefs.HasAgreed())
            await AskForAgreement();
        await StartServices(advertising);
        await Wait.ForTime();
        ChangeMode<TitleMode>();
    }

    // Shows the first picture as early as possible. The title mode uses the scene that is loaded here.
    private async Task ShowTitle()
    {
        try
        {
            await LoadScene(TitleScene.Key);
            GetUIManager().FindPage<UIPageTitle>()?.Open();
            await Wait.Frames(2);   // two frames, so that the picture is visible before anything slow begins
            this.GetSoundManager()?.PlayTitleBgm();
        }
        catch (Exception exception)
        {
            Log.Error("The title scene", exception);   // the title mode tries again, and tells the player if it fails too
        }
    }

    private async Task AskForAdvertising(HouseSettings settings)
    {
        PrivacyConsent.Platform = new StoredConsent(settings.asksForConsent);
        var manager = QelAdMediationNativeManager.Instance;
        await NativeCallback(manager.Init);
        if (!manager.CanRequestAds())
            await NativeCallback(manager.ShowConsentForm);
    }

    /// <summary>Lets the platform prepare or ask for consent to advertisements. Waits only for a while, as the game can do without an answer.</summary>
    private async Task NativeCallback(Action<Action> begin)
    {
        var done = false;
        Try(() => begin(() => done = true));
        if (!await Wait.Until(() => done, SecondsForConsent, GetCancellationToken()))
            Log.Warning("The question for advertising was never answered");
    }

    private async Task AskForAgreement()
    {
        UIPopup? question = AgreementPrefs.AsksForEachPoint ? UIPopupPrivacyConfirmKR.Instance : UIPopupPrivacyConfirm.Instance;
        if (!question.Exists())
            throw new InvalidOperationException("There is no view that asks for the player's consent");
        question.Open();
        await Wait.Until(() => !question.IsOpen(), GetCancellationToken());
    }

    private void Goto<TMode>()
        where TMode : ModeActivity, new()
    {
        GetUIManager().ShowLoading("");
        ChangeWhenCovered<TMode>(++changes).Forget();
    }

    // Changes the mode once the loading view covers the old one. If several changes are asked for, the last one counts.
    private async Task ChangeWhenCovered<TMode>(int change)
        where TMode : ModeActivity, new()
    {
        await Wait.RealSeconds(UILoading.CircleSec);
        if (change != changes)
            return;
        changed = change;
        GetUIManager().ShowLoading("");   // shown again, as a page that has just opened may have hidden the loading view
        ChangeMode<TMode>();
    }

    private async Task<bool> Show(string key, bool hasChoice, string value = "", bool suggestsCancel = false)
    {
        var known = GetUIManager().FindIfThere<UIPopupMessageBox>();
        var box = known ?? MakeLasting<UIPopupMessageBox>();
        bool? answer = null;
        if (hasChoice)
            box.ShowConfirmCancel(key, () => answer = true, () => answer = false);
        else
            box.ShowConfirm(key, () => answer = true);
        if (suggestsCancel)
            box.SuggestCancel();
        if (value.Length > 0)
            box.ShowMessage(RowText.GetText(key, value));
        await Wait.Until(() => answer != null || !box.Exists() || !box.IsOpen());
        if (known == null)
            box.Entity.Destroy();
        return answer ?? false;
    }

    // Builds a view that stays open when the mode changes.
    private static T MakeLasting<T>()
        where T : UIPopup
    {
        var view = Runtime.Current.Layouts.Build<T>();
        Runtime.Current.Scenes.Persistent.Add(view.Entity);
        ViewOrder.Raise(view, ViewOrder.System);
        return view;
    }
}
