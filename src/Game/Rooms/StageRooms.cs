using System.Numerics;
using Game.Play;
using Game.Rooms.Guides;
using Game.Rooms.Items;
using Game.Rooms.Monsters;
using Game.Rooms.Pigs;
using Game.Rooms.Shop;

namespace Game.Rooms;

/// <inheritdoc/>
public sealed class StageRooms : IStageRooms
{
    private readonly DungeonMode mode;
    private readonly RoomLoader loader = new();
    private readonly List<Vector3> surprisePlaces = [];
    private readonly WayOn wayOn;
    private AMonsterChecker? monsterChecker;
    private TreasurePigEvent? pig;

    public StageRooms(DungeonMode mode)
    {
        this.mode = mode;
        wayOn = new WayOn(mode, loader);
        Items = new RunItems(mode);
        Shop = new DungeonShop(mode, Items.Pickups);
    }

    public RoomState State => loader.Progress switch
    {
        RoomProgress.Started => RoomState.Start,
        RoomProgress.Cleared => RoomState.Clear,
        _ => RoomState.Ready,
    };

    public int LiveMonsterCount => monsterChecker?.GetLiveMonsterCount() ?? 0;

    public bool HasFoes => monsterChecker?.HasFoes() == true;

    public ARoomRoot? Root => loader.GetRoomRoot();

    public RunItems Items { get; }

    IRunItems IStageRooms.Items => Items;

    public DungeonShop Shop { get; }

    public void Begin()
    {
        monsterChecker = new Entity("MonsterChecker").Add(new AMonsterChecker());
        Runtime.Current.Scenes.Persistent.Add(monsterChecker.Entity);
        monsterChecker.SetIndicator(mode.Take<AIndicator>("Indicator/Indicator_Monster"));
        wayOn.Begin(monsterChecker);
        mode.MapNodes.IsHere = node => loader.IsHere(node.Entity);
        Items.FindUnownedWeapons();
        Items.ReserveLoot();
    }

    public async Task Load(int x, int y)
    {
        var isKnown = loader.HasSeen(x, y);
        if (DataBase.Current.GetDungeon().GetStage().HasMap())
            await loader.LoadRoom(x, y);
        else
            await loader.LoadReadyRoom();
        if (!isKnown)
            Items.LayOutAgain(GetSpawnPosition());
    }

    public Vector3 GetSpawnPosition() => loader.GetSpawnPosition();

    public void StartRoom() => loader.StartRoom();

    public void ClearRoom() => loader.ClearRoom();

    public void FinishRoom() => loader.FinishRoom();

    public bool EndRoom() => loader.EndRoom();

    /// <summary>Adds something that belongs to the fight of the room. A monster counts as alive until it is back in its pool.</summary>
    public void Register(Entity thing) => monsterChecker?.Register(thing);

    /// <summary>Remembers where a monster or chest is, since a treasure pig may appear near it.</summary>
    public void AddSurprisePlace(Vector3 position) => surprisePlaces.Add(position);

    public void BeginVisit()
    {
        if (surprisePlaces.Count == 0)
            return;
        pig = mode.GetClassObjectFactory().Allocate<TreasurePigEvent>();
        pig.SetUp(mode.GetRandom().OneOf(surprisePlaces));
    }

    public void Tick()
    {
        pig?.TrySpawnPig();
        wayOn.Tick();
    }

    public void EndVisit()
    {
        wayOn.Hide();
        pig.Restore();
        pig = null;
        surprisePlaces.Clear();
    }

    public Task Unload()
    {
        monsterChecker?.Entity.Destroy();
        monsterChecker = null;
        wayOn.End();
        return loader.Unload();
    }
}
