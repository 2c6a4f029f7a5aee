using Engine.Tweens;
using Engine.UI;
using Game.Fights;
using Game.Play;
using Game.Services.Ads;

namespace Game.UI.Results;

/// <summary>The end of a run that can have failed. Who has a retry left may get up again after an advertisement.</summary>
public abstract class RetryResultPage : ResultPage
{
    private const float JumpHeight = 90;
    private const int JumpCount = 3;
    private const float JumpSec = 1.5f;

    public required Button nextBigButton;
    public required Button retryButton;
    public Entity[] cleared = [];
    public Entity[] failed = [];
    public required Entity question;   // only for whoever can get up again
    public required Entity fallen;
    public required Entity gaveUp;
    public required Figure hero;
    public required UIDefeat defeat;

    private bool isCheering;

    protected override void Init()
    {
        base.Init();
        nextBigButton.Clicked += Leave;
        retryButton.Clicked += () => this.GetAdService()?.ShowRewarded(AdPlacement.DungeonReward, OnAdWatched);
    }

    /// <summary>Who gave up does not want another try.</summary>
    private protected static bool CanRetry => !Runtime.Current.Settings.Has(GiveUpKey) && Run.IsFailed() && Run.GetRetryCount() > 0;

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
        hero.Sprite = FindHeroSprite() ?? hero.Sprite;
        gaveUp.SetActive(Runtime.Current.Settings.Has(GiveUpKey));
        defeat.Entity.SetActive(isFailed);
        if (isFailed)
            defeat.SetUp(hero.Sprite, this.GetPlayer()?.BeatenBy);
        fallen.SetActive(!gaveUp.ActiveSelf);
        Runtime.Current.Settings.Delete(GiveUpKey);
        if (!isFailed && !isCheering)
            Cheer().Forget();
    }

    /// <summary>He cannot stand still as long as his page is open.</summary>
    private async Task Cheer()
    {
        const double RestSec = 1.6;
        isCheering = true;
        var place = hero.Transform.LocalPosition;
        for (var jumps = JumpCount; IsLive; jumps = 1)
        {
            var seconds = JumpSec * jumps / JumpCount;
            Tween.LocalJump(hero.Transform, place, JumpHeight, jumps, seconds);
            await Wait.Seconds(seconds + RestSec, GetCancellationToken());
        }
        isCheering = false;
    }

    private static Engine.Drawing.Sprite? FindHeroSprite()
    {
        var row = HeroNewQueries.FindHeroNew(DataBase.Current.Tables, Run.GetHero().GetId());
        return row.IsValid() ? Runtime.Current.Sprites.Find(row.Path.ToLowerInvariant()) : null;
    }

    private void OnAdWatched(bool isWatched)
    {
        if (isWatched)
            this.GetMode<DungeonMode>()?.RetryDungeon();
    }
}
