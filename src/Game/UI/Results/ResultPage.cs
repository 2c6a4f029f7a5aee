using System.Numerics;
using Engine.Tweens;
using Engine.UI;
using Game.Play;
using Game.Sound;
using Game.UI.Common;

namespace Game.UI.Results;

/// <summary>The common part of all pages that show the result of a run: the hero, the loot, and the button that leads home.</summary>
public abstract class ResultPage : UIPage
{
    private const float RaysSec = 40;
    private const float JumpHeight = 90;
    private const int JumpCount = 3;
    private const float JumpSec = 1.5f;

    public required Spinner rays;
    public required Figure hero;
    public required Button nextButton;
    public required UIReward rewardPrefeb;
    public required Entity empty;   // shown instead of the loot if there is none

    private readonly List<UIReward> cells = [];
    private ASound lootSound = null!;
    private bool isCheering;

    private protected static DungeonDataWrapper Run => DataBase.Current.GetDungeon();

    protected override void Init()
    {
        base.Init();
        rays.turnSec = RaysSec;
        rewardPrefeb.Close();
        lootSound = SoundKit.AddSound(Entity, nameof(ResultPage), "lootSound");
        lootSound.enablePlaySound = false;
        nextButton.Clicked += Leave;
    }

    private protected void ShowHero(bool cheers)
    {
        var row = DataBase.Current.Tables.FindHeroNew(Run.GetHero().GetId());
        hero.Sprite = row.IsValid() ? Runtime.Current.Sprites.Find(row.Path.ToLowerInvariant()) : hero.Sprite;
        if (cheers && !isCheering)
            Cheer().Forget();
    }

    private protected void Leave()
    {
        if (DataBase.Current.IsTutorialDungeon())
            // After the tutorial the player knows the joystick, so from now on it is hidden until the player touches the screen.
            this.GetUIManager().FindObject<UIJoystick>()?.SetShowJoystick(false);
        this.GetMode<DungeonMode>()?.Reward();
    }

    private protected void AddWeapon()
    {
        if (Run.FindWeaponToKeep() is > 0 and var gun)
            AddCell(isRare: true).SetUp(gun, 1);
    }

    /// <summary>Adds a cell for everything that the player gets from the run.</summary>
    private protected void AddLoot()
    {
        var cards = RunReward.CountHeroCards(Run);
        if (cards > 0)
            AddCell().SetUp(ItemIds.HeroCard, cards + (Run.GetInventory().GetAmount(ItemIds.HeroCard) * Run.GetRewardMulti()));
        foreach (var item in Run.GetInventory().GetItemsInIdOrder())
        {
            var row = DataBase.Current.Tables.FindItem(item.GetId());
            var isTakenHome = row.LobbyItem || row.Id == ItemIds.Gold || row.ItemType == ItemType.FixedWeapon;
            var isShown = cards > 0 && row.Id == ItemIds.HeroCard;   // together with the cards for the run
            if (isTakenHome && !isShown && Run.GetLoot(row.Id) > 0)
                AddItem(row.Id);
        }
        empty.SetActive(cells.Count == 0);
    }

    private protected void AddItem(int itemId)
    {
        var cell = AddCell();
        cell.SetUp(itemId, applyMulti: true);
        if (itemId == ItemIds.Gold)
            Exchange(cell).Forget();
    }

    private async Task Exchange(UIReward gold)
    {
        await gold.Exchange(ItemIds.Scrap, Run.GetScrapForGold());
        if (DataBase.Current.GetTutorial().IsCompleted(Lesson.ScrapForGold))
            return;
        DataBase.Current.GetTutorial().Complete(Lesson.ScrapForGold);
        this.GetUIManager().ShowToast(RowText.GetText("GoldToScrap"));
    }

    /// <summary>Removes all loot from the page. Needed because the page may be filled twice, if the run ends in two ways at once.</summary>
    private protected void ClearCells()
    {
        foreach (var cell in cells)
            cell.Entity.Destroy();
        cells.Clear();
    }

    private protected UIReward AddCell(bool isRare = false)
    {
        var cell = rewardPrefeb.Entity.Copy().Get<UIReward>()!;
        cells.Add(cell);
        cell.Open();
        DropIn(cell, isRare).Forget();
        return cell;
    }

    // Lets a thing appear on the page, each a little later than the one before. The most valuable one comes when the stars have landed.
    private async Task DropIn(UIReward cell, bool isRare)
    {
        const double BetweenSec = 0.16;
        const double RareSec = 0.9;
        const double FanfareSec = 0.4;   // the most valuable thing appears with a drum beat of its fanfare, which comes after this time
        const float LandSec = 0.28f;
        cell.Transform.LocalScale = new Vector3(0, 0, 1);
        await Wait.RealSeconds(isRare ? RareSec : cells.Count * BetweenSec, GetCancellationToken());
        if (isRare && cell.Exists())
        {
            this.GetSoundManager()?.PlayCue(nameof(ResultPage), "rareSound");
            await Wait.RealSeconds(FanfareSec, GetCancellationToken());
        }
        if (!cell.Exists())
            return;
        if (isRare)
            cell.Praise();
        else
            lootSound.PlayUiSound(true);
        Tween.Scale(cell.Transform, 1, LandSec).Ease(Ease.OutBack).Unscaled();
    }

    /// <summary>Lets the hero jump from time to time while the page is open.</summary>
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
}
