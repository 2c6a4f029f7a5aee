/*
 * Plays one order in the game's own runtime, with its data in a temporary folder, and measures
 * what happens. The constructor starts the services, logs in, prepares the player and enters the
 * dungeon. Play then repeats a decision of the computer, one frame and a look by Watch until the
 * run is over, and Dispose removes everything. Watch gathers the time and wounds of the current
 * room, and Leave turns them into a Stay. The constructor replaces the static
 * CloudServices.Current, so a second trial in the same process would take it over.
 */
using Engine.Storage;
using Game.Cameras;
using Game.Platform;
using Game.Platform.Accounts;
using Game.Platform.Saves;
using Game.Play;
using Game.Rooms;
using Game.Services.Ads;
using Game.Start;
using Game.Stats;
using Game.Tables;

namespace MeasureProgram;

/// <summary>
/// One run of the real game, without a window and as fast as possible. The computer plays with keys and taps. It visits every room, takes
/// what it finds, and ends the run when the hero first dies.
/// </summary>
public sealed class Trial : IDisposable
{
    private const double LongestStay = 300;   // seconds without a new room
    private const double FrameSeconds = 1 / 30.0;
    private const int UsualGun = 2003;         // the gun in the middle of its grade; the other kinds have one too
    private const int Kinds = 4;
    private const float FeverGauge = 15000;
    private const float GoldenRatio = 0.618f;   // spreads the health left from earlier rooms evenly over any number of runs

    private readonly Order order;
    private readonly string folder = Directory.CreateTempSubdirectory("kova-trial-").FullName;
    private readonly Runtime runtime;
    private readonly CloudServices cloud;
    private readonly GameFramework framework = new AutoPlayer.StillFramework();
    private readonly AutoPlayer.Player computer;
    private readonly List<Stay> stays = [];
    private readonly HashSet<ARoomRoot> seen = [];
    private Dictionary<string, float> wounds = [];
    private (ARoomRoot? Root, string Name, RoomType Type) room = (null, "", RoomType.Empty);
    private double seenAt;   // when the player last entered a new room
    private double fight, fever;
    private float health;
    private float lowest = 1;
    private Idleness? idleness;

    /// <param name="order">what to play</param>
    /// <param name="experience">what the player knows of the attacks; null when he knows them all</param>
    public Trial(Order order, AutoPlayer.Experience? experience = null)
    {
        this.order = order;
        var files = new DataFolder(folder);
        runtime = new Runtime(new RuntimeOptions { DataFolder = files, RandomSeed = order.Seed });
        cloud = CloudServices.Current = CloudServices.OpenLocal(files);
        GameAssets.Register();
        Place(new SceneLoader());
        Place(framework);
        runtime.Scenes.Persistent.Add(CameraKit.Build().Entity);
        runtime.Run(TableLoading.Run((TableStore)framework.GetTableStore()));
        // The database has to be in place before Login, which loads it, and Login has to be
        // finished before Begin changes what was loaded.
        framework.SetService(Place(new DataBase()));
        framework.SetService(new AdService(Place(new AdEmpty())));
        runtime.Run(Login());
        Begin();
        computer = new AutoPlayer.Player(runtime, order.Seed) { EntersDungeons = false, Explores = true, TakesHardWay = order.IsHard, IsFearless = order.IsFearless, Experience = experience };
        framework.EnterDungeon();
    }

    public Run Play()
    {
        var begun = runtime.Clock.RealTime;
        var record = DataBase.Current.GetRecord();
        // Ends when the hero is back in the lobby or dead, a single fight is won, or no new room
        // was seen for 300 seconds.
        while (framework.GetCurrentMode() is not LobbyMode && Mode?.Player?.IsDead() != true && !HasWonFight && runtime.Clock.RealTime - seenAt < LongestStay)
        {
            computer.Think();
            runtime.RunFrame(FrameSeconds);
            Watch();
        }
        // No further room follows that would make Watch close the last one, so its stay is added
        // here, before the list goes into the result.
        Leave();
        var isStuck = runtime.Clock.RealTime - seenAt >= LongestStay;
        // Outside a dungeon Mode is null, and the comparison with true then counts the hero as
        // alive. So a run that came back to the lobby is won unless its time ran out.
        return new Run(order, record.GetRecord(RecordType.CombatRate, 0), Mode?.Player?.IsDead() != true && !isStuck && record.GetRecord(RecordType.TimeOver, 0) == 0, runtime.Clock.RealTime - begun, record.GetRecord(RecordType.TopRoguelike, 0), stays,
            isStuck ? $"stuck in {room.Name}: {computer.Doing}" : "", DataBase.Current.Tables.FindWeaponNew(order.Gun), lowest);
    }

    /// <summary>
    /// The folder goes last, since the runtime and the cloud were both opened on it.
    /// </summary>
    public void Dispose()
    {
        runtime.Application.End();
        runtime.Dispose();
        cloud.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Null while the game is in any other mode, such as the lobby.
    /// </summary>
    private DungeonMode? Mode => framework.GetCurrentMode() as DungeonMode;

    private static StageDataWrapper Stage => DataBase.Current.GetDungeon().GetStage();

    private static async Task Login()
    {
        await AuthService.EnsureSignedInAsync();
        await FirestoreCloudSave.ClaimSessionAsync();
        FirestoreCloudSave.StartWatching();
        FirestoreCloudSave.MarkReady();
        await DataBase.Current.LoadCloud();
        await DataBase.Current.Load();
    }

    private void Begin()
    {
        var data = DataBase.Current;
        data.Reward();   // ends the tutorial
        AutoPlayer.KnownLessons.Complete();
        var row = data.Tables.FindDungeon(order.Dungeon);
        // A strength in the order goes first: 900@30 trains for dungeon 30. Otherwise a main
        // dungeon asks for its own power, and any other place for that of the dungeon in its
        // condition.
        var strength = order.Strength > 0 ? order.Strength : row.IsMainDungeon() ? order.Dungeon : row.ConditionDungeon;
        if (order.Gun > 0)
            data.GetLobby().GetInventory().AddItem(order.Gun, 1);   // before the training, so that the gun is trained with the others
        AutoPlayer.GrownPlayer.GrowUpTo(strength, framework.GetCombatRate()!);
        data.GetRecord().SetRecord(RecordType.CurrentDungeon, order.Dungeon);
        runtime.Settings.SetInt("EnterDungeon", order.Dungeon);
        if (row.IsRoguelike())
            data.StartRoguelikeRun();
        else if (order.IsOneFight)
            GoToFight(data);
        else
            data.StartDungeonRun(order.Dungeon, row.StartStage);
    }

    // Starts a single fight, with the items and health that a player usually has after the rooms before it.
    private void GoToFight(DataBase data)
    {
        AutoPlayer.OneRoom.Begin(order.Room.Length > 0 ? order.Room : FindRoom(data.Tables), order.Dungeon);
        var run = data.GetDungeon();
        // Without a gun in the order the seed goes round the four kinds: seed 1 gives 2203, seed 3
        // gives 2403 and seed 4 gives 2103.
        run.GetHero().GetFixedWeapon().SetId(order.Gun > 0 ? order.Gun : UsualGun + (100 * (1 + (order.Seed % Kinds))));
        run.GetInventory().AddItem(ItemIds.Potion, 1);
        // The remainder keeps the fever below a full gauge: seed 1 starts with 9270 of 15000, seed
        // 2 with 3540.
        run.GetHero().SetFever(FeverGauge * order.Seed * GoldenRatio % FeverGauge);
    }

    private string FindRoom(ITableStore tables)
    {
        var type = order.BossTries > 0 ? RoomType.Boss : RoomType.Monster;
        // Several rows can name the same room, so doubles are removed. The sorting makes the
        // choice depend on the names and the seed, not on the order of the rows.
        var rooms = tables.FindRows<RowRoom>(row => row.Dungeon == order.Dungeon && row.RoomType == type).Select(row => row.Room).Distinct().Order(StringComparer.Ordinal).ToList();
        // With 3 rooms, seed 7 takes index 1. The dungeon needs at least one room of this type, as
        // a remainder by 0 throws.
        return rooms[order.Seed % rooms.Count];
    }

    /// <summary>
    /// The pattern covers both states. The time of the fight must be above 0, so that a room which
    /// is clear before any fighting does not end the trial.
    /// </summary>
    private bool HasWonFight => order.IsOneFight && fight > 0 && Mode?.GetRoomState() is RoomState.Clear or RoomState.Finish;

    private void Watch()
    {
        // Frames without a hero, a room or a dungeon in progress are skipped, and the values of
        // the last room stay as they are.
        if (Mode is not { Player: { } hero } mode || mode.GetRoomRoot() is not { } root || !DataBase.Current.GetDungeon().IsInProgress())
            return;
        var (id, type) = Stage.HasMap() ? (Stage.GetCurrentRoom().GetRoomId(), Stage.GetCurrentRoom().GetRoomType()) : (Stage.GetReadyRoomId(), RoomType.Ready);
        var name = DataBase.Current.Tables.FindRoom(id).Room;
        if (root != room.Root)
        {
            // Must come before the assignment, because Leave still needs the name and type of the
            // old room.
            Leave();
            room = (root, name, type);
            // True only for the first visit, so walking to and fro between known rooms does not
            // put off the limit for being stuck.
            if (seen.Add(root))
                seenAt = runtime.Clock.RealTime;
        }
        if (type.HasFight() && mode.GetRoomState() == RoomState.Start)
        {
            fight += FrameSeconds;
            if (hero.Fever.IsInFever())
                fever += FrameSeconds;
            if (type == RoomType.Boss)
                (idleness ??= new Idleness(runtime)).Watch(FrameSeconds);
        }
        // Compares with the frame before, so only the net loss of a frame counts. From 200 to 150
        // of 200 adds 0.25 to the attack that hurt last. Healing just raises the value for the
        // next comparison.
        if (hero.GetHp() < health)
        {
            var attack = DataBase.Current.Tables.FindWeaponNew(hero.HurtBy).Path?.Replace("MonsterWeapon/", "", StringComparison.Ordinal) ?? "a trap";
            wounds[attack] = wounds.GetValueOrDefault(attack) + ((health - hero.GetHp()) / hero.GetHpMax());
        }
        health = hero.GetHp();
        // Without the check, a maximum of 0 would lead to a division by zero.
        if (hero.GetHpMax() > 0)
            lowest = MathF.Min(lowest, health / hero.GetHpMax());
    }

    private void Leave()
    {
        // A room without fight or wounds leaves no stay. The Stay keeps the dictionary itself, so
        // the reset has to create a new one; clearing it would empty the stored result.
        if (fight > 0 || wounds.Count > 0)
            stays.Add(new Stay(room.Name, room.Type, fight, wounds.Values.Sum(), wounds, idleness?.Longest ?? 0, fever));
        (fight, fever, wounds, idleness) = (0, 0, [], null);
    }

    /// <summary>
    /// Gives the component back, so that a call can place it and register it as a service in one
    /// expression.
    /// </summary>
    private T Place<T>(T component)
        where T : Component
    {
        var entity = new Entity(typeof(T).Name);
        entity.Add(component);
        runtime.Scenes.Persistent.Add(entity);
        return component;
    }
}
