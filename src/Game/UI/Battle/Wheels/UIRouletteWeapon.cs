using System.Numerics;
using Engine.Tweens;
using Engine.UI;
using Game.Play;
using Game.Play.Runs.Wheels;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Battle.Wheels;

/// <summary>
/// The weapon wheel: gives the hero the gun for the run, and later a chance of a better one. The result is chosen at random and saved when the wheel opens.
/// </summary>
[InRun]
public sealed class UIRouletteWeapon : UIObject
{
    private const int Variants = 3;
    private const float FastSpeed = 3;
    private const float ShowSec = 1;
    private const float LeastShowSec = 0.3f;   // a press so soon after the wheel has stopped was still meant for the wheel
    private const float OneMoreSec = 2;
    private const float LabelSize = 1.6f;   // how much larger the words below the result are than those on the wheel

    public required Transform disc;
    public UIRouletteEntity[] items = [];
    public required UIRouletteEntity pickEntity;
    public required Entity oneMore;
    public required Text title;
    public required Entity result;
    public required Entity goldRoulette;
    public required Button skipButton;
    public required Entity host;   // the mechanic who stands beside the wheel

    private WheelTurn turn = null!;
    private WheelDraw? drawn;
    private float showSec;   // how many more seconds the result is shown before the hero gets it
    private bool isTaken;
    private bool isAgain;

    /// <summary>Raised once, when the wheel has closed and no further turn follows.</summary>
    public event Action? OnCompleted;

    private Vector3 Place => Mode?.Player?.Transform.Position ?? default;

    private DungeonMode? Mode => this.GetMode<DungeonMode>();

    private static WeaponDataWrapper Gun => DataBase.Current.GetDungeon().GetHero().GetFixedWeapon();

    protected override void Init()
    {
        turn = new WheelTurn(disc, items, Entity);
        skipButton.Clicked += OnFastClicked;
        foreach (var label in pickEntity.elements)
            label.Transform.LocalScale = new(LabelSize);
        this.GetUIManager().AddObject(this);
        Close();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        if (drawn == null)
            DataBase.Current.Closing += CloseWithGame;
        var isLesson = DataBase.Current.IsTutorialDungeon();
        var hero = Mode?.Player;
        var gun = hero?.GetFixedWeapon();
        drawn = isLesson ? MainWeaponWheel.DrawLesson() : gun != null ? UpgradeWheel.Draw(gun.GetId()) : MainWeaponWheel.Draw(hero);
        title.Content = RowText.GetText(gun != null && !isLesson ? "Ingame_WPEnhance" : "Goblin_MainWeapon");
        for (var i = 0; i < items.Length; i++)
            items[i].SetUp(drawn.Fields[i]);
        pickEntity.SetUp(drawn.Picked);
        if (IsWeapon(drawn.Picked.ItemId))
            Gun.SetId(drawn.Picked.ItemId);
        goldRoulette.SetActive(drawn.IsLucky);
        skipButton.Entity.SetActive(!isLesson);
        host.SetActive(true);
        oneMore.SetActive(false);
        result.SetActive(false);
        pickEntity.Close();
        (showSec, isTaken) = (0, false);
        turn.Start(drawn.Landing, this.GetRandom().Range(0, Variants - 1));
    }

    protected override void Tick(float deltaTime)
    {
        if (drawn == null)
            return;
        if (turn.IsTurning)
        {
            if (skipButton.Entity.ActiveSelf && !turn.HasJustBegun && Runtime.Current.Input.AnyWentDown)
                OnFastClicked();   // any press speeds the wheel up
            turn.Tick(deltaTime);
            if (!turn.IsTurning)
                ShowPicked(drawn);
        }
        else if (showSec > 0 && ((showSec -= deltaTime) <= 0 || (showSec < ShowSec - LeastShowSec && Runtime.Current.Input.AnyWentDown)))
        {
            showSec = 0;   // any press ends the time for which the result is shown
            ApplyResult(drawn);
        }
    }

    /// <summary>Gives the hero the result even when the wheel closes before it has stopped.</summary>
    protected override void OnClose()
    {
        base.OnClose();
        if (drawn is not { } closed)
            return;
        drawn = null;
        DataBase.Current.Closing -= CloseWithGame;
        turn.Stop();
        Take(closed.Picked);
        foreach (var drop in closed.Picked.Drops.Where(drop => !IsWeapon(drop.Id)))
            Mode?.SpawnItem(0, drop.Id, drop.Amount, Place, Place);
        if (isAgain)
            return;
        Once.Call(ref OnCompleted);
        if (DataBase.Current.GetDungeon().GetStage().GetCurrentRoom().GetRoomType() == RoomType.Start)
            Mode?.FinishRoom();   // the hero has a gun now, so the doors of the first room open
    }

    // If the player gives up the run while the wheel turns, its result is lost.
    protected override void Release()
    {
        if (drawn != null)
            DataBase.Current.Closing -= CloseWithGame;
        base.Release();
    }

    private void OnFastClicked()
    {
        turn.Speed = FastSpeed;
        skipButton.Entity.SetActive(false);
    }

    // When the player closes the game, the hero gets the result at once, because the wheel will not turn again at the next start.
    private void CloseWithGame()
    {
        if (Runtime.Current.Application.IsLeaving)
            Close();
    }

    private static bool IsWeapon(int itemId) => DataBase.Current.Tables.FindWeaponNew(itemId).IsValid();

    private void ShowPicked(WheelDraw draw)
    {
        skipButton.Entity.SetActive(false);
        result.SetActive(draw.IsWon);
        pickEntity.Open();
        pickEntity.Transform.LocalScale = new(0.6f);
        Tween.Scale(pickEntity.Transform, 1, 0.3f).Ease(Ease.OutBack);
        showSec = ShowSec;
    }

    private void ApplyResult(WheelDraw draw)
    {
        var isSame = !Take(draw.Picked);
        if (DataBase.Current.IsTutorialDungeon())
            OnRewardTutorial();
        else if (isSame && Mode?.Player?.Stats.RollRelic(RelicActionType.RouletteRetry, 0) == true)
            OnMore().Forget();
        else
            Close();
    }

    /// <summary>Gives the hero the weapon. Returns false if the hero already has the same weapon and the new one is no better.</summary>
    private bool Take(WheelField picked)
    {
        if (isTaken || !IsWeapon(picked.ItemId) || Mode is not { } mode)
            return true;
        isTaken = true;
        return mode.TakeFromWheel(picked.ItemId, picked.Enforce);
    }

    private async Task OnMore()
    {
        oneMore.SetActive(true);
        await Wait.Seconds(OneMoreSec, GetCancellationToken());
        if (drawn == null)
            return;   // the run ended during the pause, so the wheel does not turn again
        isAgain = true;
        Close();
        isAgain = false;
        Open();
    }

    private void OnRewardTutorial()
    {
        if (this.GetUIManager().FindObject<UITutorial>() is { } tutorial)
        {
            tutorial.OnCompleted += () =>
            {
                Close();
                this.GetUIManager().FindObject<UIDungeonOnboarding>()?.FixedWeapon().Forget();
            };
            host.SetActive(false);   // the mechanic who speaks in the lesson is the one beside the wheel and must not be seen twice
            tutorial.ShowTutorial(Lesson.FirstGun);
        }
        else
        {
            Close();
        }
        DataBase.Current.GetTutorial().Complete(Lesson.FirstGun);
        this.GetTracking()?.LogStep("tuto:roulette");
    }
}
