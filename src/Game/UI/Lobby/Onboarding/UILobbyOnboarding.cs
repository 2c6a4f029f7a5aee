using Engine.UI;
using Game.Cameras;
using Game.Places.WorldMap.Nodes;
using Game.Play;
using Game.UI.Common;
using Game.UI.Gear;
using Game.UI.Gear.Heroes;
using Game.UI.Gear.Inventory;
using Game.UI.Lobby.Camp;
using Game.UI.Lobby.Camp.Bubbles;
using Game.UI.Lobby.Camp.Ranks;
using Game.UI.Lobby.Camp.Training;
using Game.UI.Lobby.Growth;
using Game.UI.Lobby.Missions;
using Game.UI.Lobby.Probes;
using Game.UI.Lobby.Side;
using Game.UI.Lobby.Tabs;
using Game.UI.Lobby.World;
using Game.UI.Quest;
using Game.UI.Store;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Onboarding;

/// <summary>
/// Leads a new player to the parts of the lobby that were unlocked so far, with a hand that points at the next button. The view to which the hand leads marks
/// the lesson as learned; until then the lesson is offered again. Between two runs the player learns only one new thing, so that none of the first evening's
/// visits is full and none is empty.
/// </summary>
[InLobby]
public sealed class UILobbyOnboarding : UIOnboarding
{
    private const float CalmSec = 0.5f;
    private const float TapSec = 0.2f;   // a short wait before a control is introduced, so that the player's last tap can take effect
    private const float Small = 1.5f;
    private const float Large = 3;
    private const double PageTimeoutSec = 5;

    private readonly Haste haste = new();

    private bool stepRunning;
    private bool hasTaught;   // whether the player has learned something new since the last run; the next run brings a new view
    private bool hasFoundRelics;
    private int stepsShown;
    private Func<bool> isStepDue = static () => false;

    private static DataBase Data => DataBase.Current;

    private UIPageLobbyWorld? World => this.GetUIManager().FindPage<UIPageLobbyWorld>();

    private UIPageLobbyBaseCamp? Camp => this.GetUIManager().FindPage<UIPageLobbyBaseCamp>();

    private UIPopupTraining? Training => this.GetUIManager().FindPopup<UIPopupTraining>();

    private UIPopupHeroDetail? Hero => this.GetUIManager().FindPopup<UIPopupHeroDetail>();

    private PageActivity? CurrentPage => this.GetPlayMode()?.GetCurrentPage();

    private UIBlocking? Blocking => this.GetUIManager().FindObject<UIBlocking>();

    protected override void Tick(float deltaTime) => haste.Tick();

    /// <summary>Shows the first lesson that is due. Called each time the player comes to the map.</summary>
    public async Task OfferNext(PageActivity page)
    {
        await Wait.Until(() => !stepRunning, GetCancellationToken());   // a lesson that has led the player back to the map may still be running
        var shownBefore = stepsShown;
        foreach (var step in (Func<Task>[])
            [
                WeaponTraining, OperationRank, MoveToBaseCamp, MoveToDungeon,
                // Lessons that make the hero stronger come first, and those that can wait for a quiet visit last.
                OnSummon, OnEquip, OnParcels, RelicEquip, UpgradeHero, OnRelic, OnSubDungeon, OnFortune, OnRoguelike, OnMast, OnQuest, OnBeginnerQuest, OnMineCart,
            ])
        {
            if (CurrentPage == page && stepsShown == shownBefore)
                await step();
        }
    }

    /// <summary>
    /// Reveals the lobby part by part during the first runs, if <see cref="Configs.revealsLobbyByRuns"/> is set. Returns whether the player has been told
    /// anything.
    /// </summary>
    public async Task<bool> Process()
    {
        if (stepRunning || World is not { } world || this.GetUIManager().FindObject<UILobbyTabGroup>() is not { } bar)
            return false;
        stepRunning = true;
        try
        {
            return await new StagedReveal(this, world, bar).Run();
        }
        finally
        {
            stepRunning = false;
        }
    }

    public Task WeaponTraining() => Lead(() => !Knows(Lesson.Training), async () =>
    {
        await Say(Lesson.Welcome);
        await Introduce(FindTab(LobbyTabType.BaseCamp)?.Entity, Large, 1);
        if (!await GoTo(LobbyTabType.BaseCamp))
            return;
        await Say(Lesson.TrainingGround);
        await PointAt(Camp?.uiTraining);
        if (await Wait.Until(() => Training is { Entity.ActiveInHierarchy: true }, PageTimeoutSec, GetCancellationToken()))
            await PointAt(Training?.BestButton);
    });

    public Task MoveToDungeon() => Lead(() => Knows(Lesson.Training) && !Knows(Lesson.Entry), async () =>
    {
        if (await GoTo(LobbyTabType.Map))
            await PointAt(World?.dungeon);
    });

    public Task OperationRank() => Lead(() => !Knows(Lesson.Rank) && Knows(Lesson.Entry) && Data.GetOperationRank().GetLevel() < 2 && UIPopupBaseCamp.CanRankUp(), async () =>
    {
        await Say(Lesson.FirstRank);
        await GoTo(LobbyTabType.BaseCamp);
    });

    public Task MoveToBaseCamp() => Lead(() => UIBubbleBaseCamp.CanRankUp(), () => GoTo(LobbyTabType.BaseCamp));

    public Task UpgradeHero() => Teach(() => !Knows(Lesson.HeroStar) && UIPanelHeroStar.CanStarUp(), async () =>
    {
        await Say(Lesson.HeroStar);
        Data.GetTutorial().Complete(Lesson.HeroStar);
        await PointAt(World?.player.button.Entity);   // only the hero's picture opens the hero's details; the combat rate beside it opens another popup
        if (await Wait.Until(() => Hero is { Entity.ActiveInHierarchy: true }, PageTimeoutSec, GetCancellationToken()))
            await PointAt(Hero?.panelHeroStar.upgradeHeroButton);
    });

    public Task OnBeginnerQuest() => Teach(() => IsDue(OperationRankUnlock.BeginnerQuest, Lesson.BeginnerQuest), async () =>
    {
        await Say(Lesson.Book);
        await Introduce(FindEntry<UISideMenuBeginnerQuest>()?.Entity, Large, 204);
        await PointAt(FindEntry<UISideMenuBeginnerQuest>());
    });

    public Task OnQuest() => Teach(() => IsDue(OperationRankUnlock.Quest, Lesson.Quest), async () =>
    {
        await Say(Lesson.QuestsWait);
        await Introduce(FindEntry<UISideMenuQuest>()?.Entity, Large, 3);
        await PointAt(FindEntry<UISideMenuQuest>());
    });

    /// <summary>Points at the button that leads to the best way of getting stronger right now, if there is one.</summary>
    public Task GrowStronger() => Lead(() => FindGrowth() != null, () => PointAt(FindGrowth()));

    /// <summary>Shows how to wear a relic. A player who was led to his first one learns that after the next run.</summary>
    public Task RelicEquip() => Lead(() => !hasFoundRelics && IsDue(OperationRankUnlock.Relic, Lesson.WornRelic) && UIInventoryGridRelic.CanEquipAnyRelic(DataBase.Current.SelectedHero),
        () => GoToGear(InventoryTabType.Relic));

    /// <summary>Explains something that the camp's new rank has unlocked, after the lesson that is running has ended.</summary>
    public async Task UnlockContents(OperationRankUnlock contents)
    {
        var page = CurrentPage;
        await Wait.Until(() => !stepRunning, GetCancellationToken());
        if (CurrentPage != page)
            return;   // the player has left the page, and gets the lesson later on the map
        await (contents switch
        {
            OperationRankUnlock.Summon => OnSummon(),
            OperationRankUnlock.Equip => OnEquip(),
            OperationRankUnlock.Relic => OnRelic(),
            OperationRankUnlock.Fortune => OnFortune(),
            OperationRankUnlock.SubDungeon => OnSubDungeon(),
            OperationRankUnlock.Roguelike => OnRoguelike(),
            _ => Task.CompletedTask,
        });
    }

    private Entity? FindGrowth() => GrowthSteps.FindNext() switch
    {
        GrowthStep.Train or GrowthStep.RaiseCamp or GrowthStep.Relics => FindTab(LobbyTabType.BaseCamp)?.Entity,
        GrowthStep.Gear => FindTab(LobbyTabType.Equip)?.Entity,
        GrowthStep.Summon or GrowthStep.Gems => World?.summonWeapon.Entity,
        GrowthStep.Shop => FindTab(LobbyTabType.Store)?.Entity,
        GrowthStep.Quests => FindEntry<UISideMenuQuest>()?.Entity,
        GrowthStep.Book => FindEntry<UISideMenuBeginnerQuest>()?.Entity,
        GrowthStep.MineCart => FindEntry<UISideMenuIdleDungeon>()?.Entity,
        GrowthStep.SideRuns => World?.missionButton.Entity,
        GrowthStep.Tower => FindTab(LobbyTabType.Roguelike)?.Entity,
        _ => null,
    };

    private static bool Knows(int lesson) => Data.GetTutorial().IsCompleted(lesson);

    private static bool IsDue(OperationRankUnlock content, int lesson) => Data.GetOperationRank().IsUnlocked(content) && !Knows(lesson);

    private Task OnSummon() => Teach(() => IsDue(OperationRankUnlock.Summon, Lesson.Summon) && Data.GetLobby().GetSummon(SummonIds.Guns).CanPay(), async () =>
    {
        if (!await GoTo(LobbyTabType.Map))
            return;
        await Introduce(World?.summonWeapon?.Entity, Small, 5);
        await PointAt(World?.summonWeapon);
    });

    private Task OnEquip() => Teach(() => IsDue(OperationRankUnlock.Equip, Lesson.Companion) && Data.GetLobby().GetInventory().GetMovingWeaponItems().Any(),
        async () =>
        {
            await Say(Lesson.FirstCompanion);
            await Introduce(FindTab(LobbyTabType.Equip)?.Entity, Large, 7);
            await GoToGear(InventoryTabType.MovingWeapon);
        });

    // Leads to the shop, where the player unpacks his first armour.
    private Task OnParcels() => Teach(
        () => IsDue(OperationRankUnlock.Equip, Lesson.Parcels) && Data.GetRecord().GetRecord(RecordType.SummonEquip, 0) == 0 && UIRedDot.HasParcels(),
        async () =>
        {
            if (await GoTo(LobbyTabType.Store))
                await PointAt(this.GetUIManager().FindPage<UIPageLobbyStore>()?.ShowParcels());
        });

    private Task OnRelic() => Teach(() => IsDue(OperationRankUnlock.Relic, Lesson.Relic), async () =>
    {
        hasFoundRelics = true;
        if (await GoTo(LobbyTabType.BaseCamp))
            await PointAt(Camp?.uiRelic);
    });

    private Task OnFortune() => Teach(() => IsDue(OperationRankUnlock.Fortune, Lesson.Fortune) && Camp?.uiFortune is { Entity.ActiveSelf: true }, async () =>
    {
        if (!await GoTo(LobbyTabType.BaseCamp))
            return;
        await Say(Lesson.WheelWaits);
        await PointAt(Camp?.uiFortune?.Entity);
    });

    private Task OnSubDungeon() => Teach(() => IsDue(OperationRankUnlock.SubDungeon, Lesson.SideRuns) || SideRuns.HasNewKind(), async () =>
    {
        if (await GoTo(LobbyTabType.Map))
            await PointAt(World?.missionButton);
    });

    // Shows the place to which the player can send heroes, as soon as there is one whom he can spare.
    private Task OnMast() => Teach(() => !Knows(Lesson.ProbeMast) && FindMast() != null && UIPopupProbe.FindCrew().Count > 0, async () =>
    {
        if (!await GoTo(LobbyTabType.Map) || FindMast() is not { } mast || this.GetMode<LobbyMode>()?.WorldMap is not { } map)
            return;
        await (this.GetGameCamera()?.ScrollTo(map.FindView(mast.Transform.Position), 3) ?? Task.CompletedTask);
        mast.ShowHand(true);
        await Say(Lesson.ProbeMast);
        Data.GetTutorial().Complete(Lesson.ProbeMast);
    });

    private Task OnMineCart() => Teach(() => IsDue(OperationRankUnlock.IdleDungeon, Lesson.MineCartSeen) && Data.GetLobby().GetIdleDungeon().HasReward(),
        () => PointAt(FindEntry<UISideMenuIdleDungeon>()));

    private AWorldMapProbe? FindMast() => this.GetMode<LobbyMode>()?.WorldMap is { } map
        ? Data.Tables.GetRows<RowProbe>().Where(row => !row.Lock && row.ConditionDungeon <= Data.GetRecord().GetRecord(RecordType.TopDungeon, 0))
            .Select(row => map.FindProbe(row.Id)).FirstOrDefault(mast => mast != null)
        : null;

    private Task OnRoguelike() => Teach(() => IsDue(OperationRankUnlock.Roguelike, Lesson.Tower),
        () => PointAt(FindTab(LobbyTabType.Roguelike)));

    // Runs a lesson about something new, unless the player has learned something else since the last run.
    private Task Teach(Func<bool> isDue, Func<Task> step) => hasTaught ? Task.CompletedTask : Lead(isDue, () =>
    {
        hasTaught = true;
        return step();
    });

    // Runs a lesson, unless another one is running. In that case the lesson is offered when the player comes back to the map.
    private async Task Lead(Func<bool> isDue, Func<Task> step)
    {
        if (stepRunning || !isDue())
            return;
        (stepRunning, isStepDue) = (true, isDue);
        try
        {
            var page = CurrentPage;
            await Calm();
            if (CurrentPage != page || !isDue())
                return;
            stepsShown++;
            await step();
        }
        finally
        {
            stepRunning = false;
        }
    }

    internal async Task Say(int lesson)
    {
        if (this.GetUIManager().FindObject<UITutorial>() is { } tutorial)
            await tutorial.Read(lesson);
    }

    private async Task GoToGear(InventoryTabType tab)
    {
        if (this.GetUIManager().FindPage<UIPageLobbyEquipNew>() is { } gear)
            gear.StartTab = tab;
        await GoTo(LobbyTabType.Equip);
    }

    /// <summary>Leads the player to a page of the lobby. Returns whether the player has arrived there and the lesson is still due.</summary>
    private async Task<bool> GoTo(LobbyTabType tab)
    {
        if (!IsThere())
        {
            await PointAt(FindTab(tab)?.Entity, IsThere);   // stops pointing as soon as the page opens, even if the player has not pressed the tab
            await Wait.Until(IsThere, PageTimeoutSec, GetCancellationToken());
        }
        await Calm();
        return IsThere() && isStepDue();

        bool IsThere() => (CurrentPage as ILobbyPage)?.Tab == tab;
    }

    /// <summary>Shows a newly unlocked control in the middle of the screen, with its name, and lets it fly to its place.</summary>
    private async Task Introduce(Entity? control, float scale, int label)
    {
        if (Blocking is not { } blocking || control is not { ActiveInHierarchy: true })
            return;
        var page = CurrentPage;
        blocking.Open();
        haste.Begin(isKnown: true);
        try
        {
            await Wait.Seconds(TapSec, GetCancellationToken());
            if (CurrentPage == page && control.ActiveInHierarchy)
                await Focus(control, scale, label);
        }
        finally
        {
            haste.End();
            if (blocking.Exists())
                blocking.Close();
        }
    }

    private Task PointAt(UIObject? view) => PointAt(view?.Entity);

    // Points at a control until the player has pressed it, it has disappeared, or the given condition is met.
    private async Task PointAt(Entity? control, Func<bool>? isOver = null)
    {
        if (Blocking is not { } blocking || control is not { ActiveInHierarchy: true })
            return;
        blocking.PointAt(control);
        await Wait.Until(() => !blocking.IsPointingAt(control) || isOver?.Invoke() == true, GetCancellationToken());
        if (blocking.IsPointingAt(control))
            blocking.Close();
    }

    // Waits until nothing else, such as a popup or a result, has been on the screen for a moment.
    private async Task Calm()
    {
        var since = Runtime.Current.Clock.RealTime;
        while (Runtime.Current.Clock.RealTime - since < CalmSec)
        {
            await Wait.NextFrame(GetCancellationToken());
            if (IsBusy())
                since = Runtime.Current.Clock.RealTime;
        }
    }

    private bool IsBusy()
    {
        var views = this.GetUIManager();
        return views.HasOpenPopup() || !CanBeTouched(FindTab(LobbyTabType.Map))
            || views.IsShowingNews()
            || views.FindIfThere<UIGuideQuestReward>() is { Entity.ActiveSelf: true }   // while the player leaves the lobby, some views are gone already
            || views.FindIfThere<UITutorial>()?.IsTutorialShowing() == true
            || Blocking is { Entity.ActiveSelf: true }
            || World is { IsHeroUnderWay: true };
    }

    // Whether a touch would reach the view. It would not while a result or a scene covers it.
    private static bool CanBeTouched(UIObject? view) =>
        view?.Entity.Get<Element>() is { } element && Runtime.Current.Interface.CanReach(view.Entity, element.ScreenBox.Center);

    private UIObject? FindTab(LobbyTabType tab) => this.GetUIManager().FindObject<UILobbyTabGroup>()?.FindTab(tab);

    private UIObject? FindEntry<T>()
        where T : UIObject => World?.sideMenuButtons.Entity.GetInChildren<T>();
}
