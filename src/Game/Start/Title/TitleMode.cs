using Game.Services.Remote;
using Game.Sound;
using Game.Tables;
using Game.UI.Start;

namespace Game.Start.Title;

/// <summary>
/// The mode from the first picture to the lobby or the dungeon: loads the tables, signs the player in and loads the save. Each failure ends in a message, and
/// nothing waits for ever.
/// </summary>
public sealed class TitleMode : ModeActivity
{
    private bool titleSceneLoaded;
    private bool tablesLoaded;

    internal GameFramework Game => (GameFramework)GetFramework();

    /// <summary>Whether nobody has to wait for the title any longer: it can show messages now, or the player has left it.</summary>
    public bool IsReadyOrLeft() => (tablesLoaded && titleSceneLoaded) || !IsCurrent();

    public bool IsCurrent() => GetFramework().GetCurrentMode() == this && !IsFinished();

    protected override async Task OnEnter()
    {
        var login = new TitleLogin(this);
        await login.Begin();   // begins to sign the player in, which goes on while the tables load
        await base.OnEnter();
        try
        {
            await Task.WhenAll(LoadScene(), LoadTables());
        }
        catch (Exception exception)
        {
            Log.Error("The title cannot load", exception);
            await Game.EndWith("Load_Failed");
            return;
        }
        await Wait.ForTime();
        if (!await login.Finish())
            return;
        await Wait.ForTime();
        CheckVersion();
    }

    protected override async Task OnLeave()
    {
        this.GetSoundManager()?.ClearAfx();
        this.GetUIManager().FindPage<UIPageTitle>()?.Close();
        await base.OnLeave();
        GetFramework().SceneObjectFactory.Clear();   // the objects kept for reuse may have been built from older tables
        await GetFramework().UnloadScene(TitleScene.Key);
        GetFramework().GetUIManager().Clear();
    }

    // At the start of the game the scene is already there, because the question for consent was shown on it.
    private async Task LoadScene()
    {
        if (this.GetUIManager().FindIfThere<UIPageTitle>() == null)
            await GetFramework().LoadScene(TitleScene.Key);
        this.GetSoundManager()?.PlayTitleBgm();
        this.GetUIManager().FindPage<UIPageTitle>()?.Open();
        this.GetUIManager().HideLoading();   // the title may ask a question, which the loading view would cover
        titleSceneLoaded = true;
    }

    private async Task LoadTables()
    {
        await TableLoading.Run((TableStore)this.GetTableStore(), done => ShowProgress("Loading", done, TableLoading.StepCount));
        this.GetTracking()?.LogStep("launch:table");
        ShowProgress("Login", 0, 0);
        tablesLoaded = true;
    }

    private void ShowProgress(string key, int done, int total) =>
        this.GetUIManager().FindIfThere<UIPageTitle>()?.SetProgress(RowText.GetText(key), done, total);

    private void CheckVersion()
    {
        this.GetTracking()?.LogStep("launch:signup");
        this.GetInApp()?.Initialize().Forget();
        if (this.GetService<RemoteConfigGameAnalytics>() is { } remote)
            remote.CheckMinVersion(OnVersionResult);
        else
            OnVersionResult(passed: true);
    }

    // Leads on to the lobby, or into a run that was interrupted.
    private void OnVersionResult(bool passed)
    {
        if (!IsCurrent())
            return;   // the title was left meanwhile
        Game.WatchSession().Forget();
        if (this.GetService<RemoteConfigGameAnalytics>()?.IsReviewBuild() == true)
            Log.Info("This build is under review");
        if (!passed)
            GotoMarket().Forget();
        else if (DataBase.Current.GetDungeon().IsInProgress())
            Game.EnterDungeon();
        else
            Game.GotoLobby();
    }

    // Sends the player to the page with a newer version. The message comes back after each visit, because this version cannot be played.
    private async Task GotoMarket()
    {
        var page = RemoteConfigGameAnalytics.FindUpdatePage();
        if (page.Length == 0)
        {
            await Game.EndWith("MinAppVersion");
            return;
        }
        while (IsCurrent())
        {
            await Game.Tell("MinAppVersion");
            Runtime.Current.Application.OpenAddress(page);
            await Wait.NextFrame(GetCancellationToken());
        }
    }
}
