using Game.Cameras;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Places.Summons;
using Game.Play;
using Game.Sound;
using Game.Stats;
using Game.UI.Lobby.Tabs;
using Game.UI.Summons;

namespace Game.UI.Pages;

/// <summary>A summon, shown in a hall of its own: carriers bring the things that were drawn past the hero, who shoots the carriers down.</summary>
public abstract class PageSummon : PageActivity, ISummonPage
{
    private const int Rounds = 9999;   // so many shots that the hero never has to reload in the hall

    private ARootSummon? root;
    private Scene? scene;

    public abstract int SummonId { get; }

    /// <summary>The hero in the hall, who is another object than the hero on the map. Exists as long as the page is open.</summary>
    public APlayer? Hero { get; private set; }

    protected abstract string SceneKey { get; }

    protected abstract UIPageSummon? Page { get; }

    public void Summon(SummonResult result)
    {
        foreach (var hero in result.Heroes)
            this.GetUIManager().FindObject<UISummonHeroResult>()?.AddResult(hero.Id, hero.Amount, hero.Medal, hero.Medals);
        if (result.Completed && root is { } hall)
            Show(hall, result).Forget();
    }

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        scene = await GetFramework().LoadScene(SceneKey);
        root = Runtime.Current.Scenes.Find<ARootSummon>();
        root?.Caught += OnCaught;
        if (this.GetGameCamera() is { } camera)
        {
            camera.hold = false;
            camera.UseDefenceCamera();
        }
        this.GetSoundManager()?.PlayDefenceBgm();
        await LoadHero();
        this.GetUIManager().FindObject<UILobbyTabGroup>()?.Close();
        Page?.Open();
        this.GetUIManager().HideLoading();
    }

    protected override void OnUpdate(float deltaTime)
    {
        if (Hero is not { } hero || hero.GetFixedWeapon() is not { } weapon || root?.GetTarget() is not { } target)
            return;
        weapon.GetMagazine().SetRounds(Rounds);
        var aim = target.GetAimPoint();
        weapon.SetAim(aim);
        hero.SetDirection((aim - hero.GetCenterPosition()).ToUnit());
        weapon.TryFire(deltaTime);
    }

    protected override async Task OnLeave()
    {
        this.GetUIManager().ShowLoading("");
        if (root.Exists())
            root.Clear();
        Hero.Restore();
        (Hero, root) = (null, null);
        Page?.Close();
        await GetFramework().UnloadScene(scene);
    }

    /// <summary>Called when all carriers have been shot or have left the hall.</summary>
    protected virtual void OnShown(ARootSummon hall) { }

    /// <summary>Called after the view has shown the result.</summary>
    protected virtual Task AfterShow(ARootSummon hall) => Task.CompletedTask;

    private async Task Show(ARootSummon hall, SummonResult result)
    {
        Page?.OnSummonStart();
        this.GetCombatRate()?.CanRecalculate = false;
        try
        {
            await hall.Summon(result);
            OnShown(hall);
            Page?.OnSummonFinish();
        }
        finally
        {
            this.GetCombatRate()?.CanRecalculate = true;
        }
        await AfterShow(hall);
    }

    private void OnCaught(SummonSlot slot, ABone? hand)
    {
        SummonSounds.Play(this.GetTableStore().FindItem(slot.Drop.Id).ItemGrade);
        if (slot.IsReward)
            Page?.Summon(slot.Drop, hand?.GetScreenPosition() ?? default);
    }

    private async Task LoadHero()
    {
        var tables = this.GetTableStore();
        var row = tables.FindHeroNew(DataBase.Current.SelectedHero);
        if (!row.IsValid())
            row = tables.GetFirstHero();
        Hero = await this.GetSceneObjectFactory().Allocate<APlayer>(row.Path);
        if (Hero is not { } hero)
            return;
        if (root != null)
            hero.Transform.Position = root.GetHeroPosition();
        await hero.SetUpLobby(row.Id, Configs.Current.defenceWeapon);
        hero.TakeWeapon(APlayer.FixedWeaponIndex);
    }
}
