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
/// A real room in the middle of a real run: a start lies to the west of it and a goal to the east. Without a window, and
/// nothing of the player's outlives it.
/// </summary>
internal sealed class PlayedRoom : IDisposable
{
    private readonly TemporaryFolder folder = new();
    private readonly SavedPlayer player;

    /// <summary>The hero has just come in from the west, with a rifle and a cork gun.</summary>
    /// <param name="map">the name of the room's map</param>
    /// <param name="dungeonId">where it is played, if not in the first dungeon that has it</param>
    public PlayedRoom(string map, int dungeonId = 0)
    {
        player = new SavedPlayer(folder.Path);
        player.Login();
        player.DataBase.Reward();   // the first lesson, in which nobody dies, is over
        AutoPlayer.KnownLessons.Complete();   // nobody interrupts him
        GameTemplates.Register();
        CollisionLayers.SetUp();
        AutoPlayer.OneRoom.Begin(map, dungeonId);
        Game.Framework.Change<DungeonMode>();
        WaitForRoom(Stage.GetPosX());
    }

    public TestGame Game => player.Game;

    public DungeonMode Mode => (DungeonMode)Game.Framework.GetCurrentMode()!;

    public APlayer Hero => Mode.Player!;

    public StageDataWrapper Stage => DataBase.Current.GetDungeon().GetStage();

    public RoomState State => Stage.GetCurrentRoom().GetRoomState();

    /// <summary>Until the hero stands in the room of that column.</summary>
    public void WaitForRoom(int x)
    {
        Game.RunUntil(() => Game.Framework.GetCurrentMode() is DungeonMode mode && mode.GetRoomRoot()?.Entity.Name == $"RoomRoot_{x}_0", 20);
        Game.Step(0.5);
    }

    /// <summary>Enters the run again, as when the program starts.</summary>
    public void Restart()
    {
        Game.Framework.EnterDungeon();
        Game.Step(3);
        WaitForRoom(Stage.GetPosX());
        Game.Step(1);
    }

    /// <summary>Walks as long as the player holds that key.</summary>
    public void Walk(Key key, double seconds)
    {
        Game.Runtime.Input.Keys.Set(key, true);
        Game.Step(seconds);
        Game.Runtime.Input.Keys.Set(key, false);
    }

    /// <summary>Puts the hero somewhere and lets the room notice.</summary>
    public void PlaceHero(Vector3 place)
    {
        Hero.Transform.Position = place;
        Game.Step(0.1);
    }

    /// <summary>Whether the arrow beside the hero points there.</summary>
    public bool IsArrowAt(SceneObject target) => Game.Find<AIndicator>() is { } arrow && Vector3.Distance(arrow.Target, target.Transform.Position) < 0.01f;

    /// <summary>Strikes down all monsters, as they come, until the room is over.</summary>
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
