using Game.Cameras;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Places.Summons;
using Game.Play;
using Game.Sound;
using Game.UI.Summons;

namespace Game.UI.Pages;

/// <summary>A summon in a hall of its own, where the hero shoots down whoever carries off what was drawn.</summary>
public abstract class PageSummon : PageActivity, ISummonPage
{
    private const int Rounds = 9999;   // nobody reloads here

    private ARootSummon? root;
    private Scene? scene;

    public abstract int SummonId { get; }

    /// <summary>Not the one on the map: this one lives as long as the page.</summary>
    public APlayer? Hero { get; private set; }

    protected abstract string SceneKey { get; }

    protected abstract UIPageSummon? Page { get; }

    /// <summary>Called by the hall when it comes to life.</summary>
    public void SetRoot(ARootSummon value) => root = value;

    public void Summon(SummonResult result)
    {
        foreach (var hero in result.Heroes)
            this.GetUIManager()?.FindObject<UISummonHeroResult>()?.AddResult(hero.Id, hero.Amount, hero.Medal, hero.Medals);
        root?.Summon(result);
    }

    public void OfferWayToKeys() => this.GetMode<LobbyMode>()?.OfferWayToKeys();

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        scene = await GetFramework().LoadScene(SceneKey);
        if (this.GetGameCamera() is { } camera)
        {
            camera.hold = false;
            camera.UseDefenceCamera();
        }
        this.GetSoundManager()?.PlayDefenceBgm();
        await LoadHero();
        Page?.Open();
        this.GetUIManager()?.HideLoading();
    }

    protected override void OnUpdate(float deltaTime)
    {
        if (Hero is not { } hero || hero.GetFixedWeapon() is not { } weapon || root?.GetTarget() is not { } target)
            return;
        weapon.GetMagazine()?.SetRounds(Rounds);
        var aim = target.GetAimPoint();
        weapon.SetAim(aim);
        hero.SetDirection((aim - hero.GetCenterPosition()).ToUnit());
        weapon.TryFire(deltaTime);
    }

    protected override async Task OnLeave()
    {
        this.GetUIManager()?.ShowLoading("");
        if (root.Exists())
            root.Clear();
        Hero.Restore();
        (Hero, root) = (null, null);
        Page?.Close();
        await GetFramework().UnloadScene(scene);
        scene = null;
        this.GetSoundManager()?.PlayLobbyBgm();
    }

    private async Task LoadHero()
    {
        var tables = GetFramework().GetTableStore();
        var row = HeroNewQueries.FindHeroNew(tables, DataBase.Current.GetRecord().GetRecord(RecordType.SelectedHeroId, 0));
        if (!row.IsValid())
            row = HeroNewQueries.GetFirstHero(tables);
        Hero = await this.GetSceneObjectFactory().Allocate<APlayer>(row.Path);
        if (Hero is not { } hero)
            return;
        if (root != null)
            hero.Transform.Position = root.GetHeroPosition();
        await hero.SetUpLobby(row.Id, Configs.Current.defenceWeapon);
        hero.GetFixedWeapon()?.Equip();
    }
}
