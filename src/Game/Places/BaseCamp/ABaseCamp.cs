using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;

namespace Game.Places.BaseCamp;

/// <summary>The player's camp, which grows with the player's operation rank. Heroes walk about in it.</summary>
public sealed class ABaseCamp : SceneObject
{
    private const float CraftSec = 1;

    // The places of the buildings, to which the interface attaches its views.
    public required ABone operationRank;
    public required ABone training;
    public required ABone armory;
    public required ABone fortune;
    public required ABone relic;
    public required ABone barrack;
    public required ALobbyDungeon gate;
    public required Entity craftEffect;   // shown while the camp is being extended

    private readonly List<APlayer> heroes = [];
    private ABaseCampLayer[] layers = [];
    private ABaseCampPlayerSpawner[] spawners = [];
    private int setUps;
    private ABone? lookout;   // the place above a hero who may find something for the player; null in a small camp

    /// <summary>The place above a hero who has found something for the player; null if there is none.</summary>
    public ABone? Finder =>
        lookout.Exists() && DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.BaseCampHeroBubble).IsPassed() ? lookout : null;

    public ABone GetOperationRankBone() => operationRank;

    protected override void Init()
    {
        layers = [.. Entity.GetAllInChildren<ABaseCampLayer>(includeInactive: true)];
        spawners = [.. this.GetRandom().Pick(Entity.GetAllInChildren<ABaseCampPlayerSpawner>(includeInactive: true), int.MaxValue)];
        craftEffect.SetActive(false);
        Entity.SetActive(false);
        if (DataBase.HasLoaded)
            SetUp();
    }

    /// <summary>Shows the buildings of the current rank and some of the player's heroes.</summary>
    public void SetUp()
    {
        var level = DataBase.Current.GetOperationRank().GetLevel();
        foreach (var layer in layers)
            layer.SetUp(level);
        foreach (var hero in heroes)
            this.GetSceneObjectFactory().Restore(hero);
        heroes.Clear();
        lookout = null;
        PlaceHeroes(++setUps).Forget();
    }

    public async Task CraftEffect()
    {
        craftEffect.SetActive(true);
        await Wait.Seconds(CraftSec, GetCancellationToken());
        craftEffect.SetActive(false);
    }

    private async Task PlaceHeroes(int setUp)
    {
        var data = DataBase.Current;
        var owned = data.GetLobby().GetInventory().GetHeroItems().Select(item => item.GetId()).Take(spawners.Length).ToList();
        for (var i = 0; i < owned.Count; i++)
        {
            if (data.GetWorldMap().IsHeroOnProbe(owned[i]))
                continue;
            var hero = await this.GetSceneObjectFactory().Allocate<APlayer>(data.Tables.FindHeroNew(owned[i]).Path);
            if (setUp != setUps || !this.Exists())
            {
                this.GetSceneObjectFactory().Restore(hero);   // the camp has been set up again while this hero was loading, so he is not needed
                return;
            }
            if (hero != null)
                OnHeroLoaded(hero, owned[i], spawners[i]);
        }
    }

    private void OnHeroLoaded(APlayer hero, int heroId, ABaseCampPlayerSpawner spawner)
    {
        hero.Entity.SetParent(spawner.Entity);
        hero.Transform.SetLocalPlace(default, 0, Vector3.One);
        hero.SetUpBaseCamp(heroId);
        heroes.Add(hero);
        if (heroes.Count == 1 && DataBase.Current.GetOperationRank().GetLevel() > 1)
            lookout = hero.GetBone(BoneType.UIHp);
    }
}
