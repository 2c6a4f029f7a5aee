using System.Numerics;
using Engine.Input;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Play;
using Game.Rooms;
using Game.Rooms.Guides;
using Game.Start;
using Game.Tests.Data;

namespace Game.Tests.Rooms;

/// <summary>
/// A real room in a real run without a window, between a start in the west and a goal in the east. The player's files are deleted at the end.
/// </summary>
internal sealed class PlayedRoom : IDisposable
{
    private readonly TemporaryFolder folder = new();
    private readonly SavedPlayer player;

    /// <summary>Enters the room from the west. The hero has a rifle and a cork gun.</summary>
    /// <param name="map">the name of the room's map</param>
    /// <param name="dungeonId">the dungeon to play it in; 0 for the first one that has the room</param>
    public PlayedRoom(string map, int dungeonId = 0)
    {
        player = new SavedPlayer(folder.Path);
        player.Login();
        player.DataBase.Reward();   // ends the first lesson, in which nobody can die
        AutoPlayer.KnownLessons.Complete();   // no lesson interrupts the hero
        GameTemplates.Register();
        CollisionLayers.SetUp();
        AutoPlayer.OneRoom.Begin(map, dungeonId);
        Game.Framework.Change<DungeonMode>();
        WaitForRoom(Stage.GetPosX());
        Game.Runtime.Random = new RandomSource(1);   // so that it does not matter how many random numbers a new save has drawn
    }

    public TestGame Game => player.Game;

    public DungeonMode Mode => (DungeonMode)Game.Framework.GetCurrentMode()!;

    public APlayer Hero => Mode.Player!;

    public StageDataWrapper Stage => DataBase.Current.GetDungeon().GetStage();

    public RoomState State => Stage.GetCurrentRoom().GetRoomState();

    /// <summary>Waits until the hero is in the room with this column on the map of the stage.</summary>
    public void WaitForRoom(int x)
    {
        Game.RunUntil(() => Game.Framework.GetCurrentMode() is DungeonMode mode && mode.GetRoomRoot()?.Entity.Name == $"RoomRoot_{x}_0", 20);
        Game.Step(0.5);
    }

    /// <summary>Enters the run again, like the next start of the game.</summary>
    public void Restart()
    {
        Game.Framework.EnterDungeon();
        Game.Step(3);
        WaitForRoom(Stage.GetPosX());
        Game.Step(1);
    }

    /// <summary>Lets the hero walk by holding a key.</summary>
    public void Walk(Key key, double seconds)
    {
        Game.Runtime.Input.Keys.Set(key, true);
        Game.Step(seconds);
        Game.Runtime.Input.Keys.Set(key, false);
    }

    /// <summary>Puts the hero somewhere and waits until the room has noticed.</summary>
    public void PlaceHero(Vector3 place)
    {
        Hero.Transform.Position = place;
        Game.Step(0.1);
    }

    /// <summary>Whether the arrow beside the hero points at this thing.</summary>
    public bool IsArrowAt(SceneObject target) => Game.Find<AIndicator>() is { } arrow && Vector3.Distance(arrow.Target, target.Transform.Position) < 0.01f;

    /// <summary>Kills all monsters as soon as they appear, until the room is cleared.</summary>
    public void KillAll() => Game.RunUntil(() =>
    {
        foreach (var monster in Game.FindAll<ACharacter>())
        {
            if (monster.GetSide() == 2 && monster.IsTargetable())
                monster.Hit(new HitInfo { Damage = 1e9f, HitPoint = monster.GetPosition(), Direction = Vector3.UnitX });
        }
        return State is RoomState.Clear or RoomState.Finish;
    }, 120);

    public void Dispose()
    {
        player.Dispose();
        folder.Dispose();
        FixedStages.Current = new FixedStages();
    }
}
