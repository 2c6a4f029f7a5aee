using System.Numerics;
using Engine.Tweens;
using Engine.UI;
using Game.Play;
using Game.Services.Ads;

namespace Game.UI.Results;

/// <summary>The end of a run that can have failed. Who has a retry left may get up again after an advertisement.</summary>
public abstract class RetryResultPage : ResultPage
{
    private const float DanceHeight = 34;
    private const float DanceSpeed = 5;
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
    public required Figure heroDown;
    public Figure[] monsters = [];

    private Vector3[] places = [];
    private float time;

    protected override void Init()
    {
        base.Init();
        places = [.. monsters.Select(monster => monster.Transform.LocalPosition)];
        nextBigButton.Clicked += Leave;
        retryButton.Clicked += () => this.GetAdService()?.ShowRewarded(AdPlacement.DungeonReward, OnAdWatched);
    }

    // The monsters dance, each to its own beat.
    protected override void Tick(float deltaTime)
    {
        time += deltaTime;
        for (var i = 0; i < monsters.Length; i++)
            monsters[i].Transform.LocalPosition = places[i] + new Vector3(0, DanceHeight * MathF.Abs(MathF.Sin((time * DanceSpeed) + i)), 0);
    }

    /// <summary>Who gave up does not want another try.</summary>
    private protected static bool CanRetry => !Runtime.Current.Settings.Has(GiveUpKey) && Run.IsFailed() && Run.GetRetryCount() > 0;

    private protected void ShowResult()
    {
        var (canRetry, isFailed) = (CanRetry, Run.IsFailed());
        retryButton.Entity.SetActive(canRetry);
        nextButton.Entity.SetActive(canRetry);
        nextBigButton.Entity.SetActive(!canRetry);
        question.SetActive(canRetry);
        foreach (var part in cleared)
            part.SetActive(!isFailed);
        foreach (var part in failed)
            part.SetActive(isFailed);
        hero.Sprite = heroDown.Sprite = FindHeroSprite() ?? hero.Sprite;
        gaveUp.SetActive(Runtime.Current.Settings.Has(GiveUpKey));
        fallen.SetActive(!gaveUp.ActiveSelf);
        Runtime.Current.Settings.Delete(GiveUpKey);
        if (!isFailed)
            Tween.LocalJump(hero.Transform, hero.Transform.LocalPosition, JumpHeight, JumpCount, JumpSec);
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
