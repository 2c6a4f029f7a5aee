using Engine.UI;
using Game.Fights;
using Game.Play;
using Game.Services.Ads;

namespace Game.UI.Results;

/// <summary>The result of a run that the player can lose. If a retry is left, the player can revive the hero by watching an advertisement.</summary>
public abstract class RetryResultPage : ResultPage
{
    public required Button nextBigButton;
    public required Button retryButton;
    public Entity[] cleared = [];
    public Entity[] failed = [];
    public required Entity question;   // asks whether the player wants to try again; hidden if no retry is left
    public Entity[] fallen = [];
    public Entity[] late = [];   // says that the time was over before the hero was
    public required Entity gaveUp;
    public required UIDefeat defeat;

    protected override void Init()
    {
        base.Init();
        nextBigButton.Clicked += Leave;
        retryButton.Clicked += () => this.GetAdService()?.ShowRewarded(AdPlacement.DungeonReward, OnAdWatched);
    }

    /// <summary>Whether the player can revive the hero and go on. Not possible if the player has given up.</summary>
    private protected static bool CanRetry => !Runtime.Current.Settings.Has(StoredNotes.GaveUp) && Run.IsFailed() && Run.GetRetryCount() > 0;

    private protected void ShowResult()
    {
        ClearCells();
        var (canRetry, isFailed) = (CanRetry, Run.IsFailed());
        retryButton.Entity.SetActive(canRetry);
        nextButton.Entity.SetActive(canRetry);
        nextBigButton.Entity.SetActive(!canRetry);
        question.SetActive(canRetry);
        foreach (var part in cleared)
            part.SetActive(!isFailed);
        foreach (var part in failed)
            part.SetActive(isFailed);
        ShowHero(cheers: !isFailed);
        var (hasGivenUp, hasFallen) = (Runtime.Current.Settings.Has(StoredNotes.GaveUp), this.GetPlayer()?.IsDead() != false);
        gaveUp.SetActive(hasGivenUp);
        foreach (var part in late)
            part.SetActive(!hasGivenUp && !hasFallen);
        foreach (var part in fallen)
            part.SetActive(!hasGivenUp && hasFallen);
        defeat.Entity.SetActive(isFailed);
        if (isFailed)
            defeat.SetUp(hero.Sprite, hasFallen ? this.GetPlayer()?.BeatenBy ?? Runtime.Current.Settings.GetInt(StoredNotes.BeatenBy) : null);
    }

    private void OnAdWatched(bool isWatched)
    {
        if (isWatched)
            this.GetMode<DungeonMode>()?.RetryDungeon();
    }
}
