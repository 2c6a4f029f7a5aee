using Game.Characters;
using Game.Characters.Heroes;
using Game.Summons;
using Game.UI.Common;
using Game.UI.Summons;

namespace Game.UI.Pages;

/// <summary>The gun summon: in a hall of its own the hero shoots down whoever carries off what was drawn.</summary>
public sealed class PageSummonWeapon : PageActivity, ISummonPage
{
    private const string SceneKey = SummonScene.Key;
    private const int Rounds = 9999;   // nobody reloads here
    private const int Lesson = 1103;

    private ARootSummonWeapon? root;
    private Scene? scene;

    public int SummonId => 1;

    /// <summary>Not the one on the map: this one lives as long as the page.</summary>
    public APlayer? Hero { get; private set; }

    public UIPageSummonWeapon? View => this.GetUIManager()?.FindPage<UIPageSummonWeapon>();

    /// <summary>Called by the hall when it comes to life.</summary>
    public void SetRoot(ARootSummonWeapon value) => root = value;

    public void Summon(SummonResult result) => root?.Summon(result);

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
        View?.Open();
        await Runtime.Current.Painter.WhenReady();
        this.GetUIManager()?.HideLoading();
        if (CanPay())
            this.TeachOnce(Lesson);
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
        View?.Close();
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

    private bool CanPay()
    {
        var lobby = DataBase.Current.GetLobby();
        var row = SummonLevelQueries.FindCurrentLevel(DataBase.Current.Tables, SummonId, lobby.GetSummon(SummonId).GetExp());
        return lobby.GetInventory().GetAmount(row.CostItemId) >= row.Cost;
    }
}
