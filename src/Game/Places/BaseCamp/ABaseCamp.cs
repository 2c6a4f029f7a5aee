using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;

namespace Game.Places.BaseCamp;

/// <summary>The camp of the player. It grows with its rank, and the heroes stand about in it.</summary>
public sealed class ABaseCamp : SceneObject
{
    private const float CraftSec = 1;

    // The views of the buildings hold on to these.
    public required ABone operationRank;
    public required ABone training;
    public required ABone armory;
    public required ABone fortune;
    public required ABone relic;
    public required ABone barrack;
    public required ALobbyDungeon gate;
    public required Entity craftEffect;   // while the camp is built up

    private readonly List<APlayer> heroes = [];
    private ABaseCampLayer[] layers = [];
    private ABaseCampPlayerSpawner[] spawners = [];
    private int setUps;
    private ABone? lookout;   // over the hero who looks about for the player, once the camp has grown

    /// <summary>Above the hero who has found something for the player; null when nobody has.</summary>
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

    /// <summary>Shows what the rank has brought, and who is at home.</summary>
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
                this.GetSceneObjectFactory().Restore(hero);   // the camp has been set up anew meanwhile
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
