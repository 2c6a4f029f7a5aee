using Game.Fights.Characters;
using Game.Play;
using Game.Rooms;
using Game.Services.Ads;
using Game.Start;
using Game.Tests.Data;
using Game.UI.Pages;

namespace Game.Tests.Rooms;

/// <summary>
/// Lets the computer play a whole dungeon with keys and taps, from the landing to the way home. Nothing hurts the hero, and monsters die fast, so
/// only clocks can stop him.
/// </summary>
internal sealed class PlayedDungeon : IDisposable
{
    public const int Tower = 900;

    private const float HitsOfMonster = 2;
    private const float HitsOfBoss = 15;
    private const double LongestStay = 240;   // the most seconds in one room

    private readonly SavedPlayer player;
    private readonly AutoPlayer.Player computer;
    private readonly int dungeon;
    private double nextHelp;
    private (string Name, double Since) room = ("", 0);

    /// <param name="folder">the folder with the player's files; a run in his save goes on</param>
    /// <param name="dungeon">the dungeon to play</param>
    /// <param name="seed">another seed gives another map, other loot and other mistakes; with even ones the player takes the hard way</param>
    public PlayedDungeon(string folder, int dungeon, int seed)
    {
        this.dungeon = dungeon;
        player = new SavedPlayer(folder, seed: seed);
        player.Login();
        GameAssets.Register();
        Game.Framework.SetService(new AdService(Game.Place(new AdEmpty())));
        if (player.DataBase.IsTutorialDungeon())
            Begin();
        computer = new AutoPlayer.Player(Game.Runtime, seed) { EntersDungeons = false, Explores = true, IsFearless = true, TakesHardWay = seed % 2 == 0 };
        Game.Framework.EnterDungeon();
    }

    public TestGame Game => player.Game;

    /// <summary>The rooms that the hero has crossed, and the seconds in each.</summary>
    public List<(string Room, double Seconds)> Stays { get; } = [];

    private DungeonMode? Mode => Game.Framework.GetCurrentMode() as DungeonMode;

    public bool IsHome => Game.Framework.GetCurrentMode() is LobbyMode;

    public bool IsWon => DataBase.Current.GetRecord().GetRecord(RecordType.TopDungeon, 0) >= dungeon;

    /// <summary>Whether the hero is in a room and can be moved.</summary>
    public bool IsPlaying => Mode is { Player.IsLocked: false, IsChangingRoom: false } mode && mode.GetCurrentPage() is PageDungeon && mode.GetRoomRoot() != null;

    /// <summary>Whether a fight keeps the hero in the room.</summary>
    public bool IsFighting => Mode?.GetRoomState() == RoomState.Start && DataBase.Current.GetDungeon().GetStage().GetCurrentRoom().GetRoomType().HasFight();

    /// <summary>Describes the current room and the run; null while the hero cannot be moved, or leaves the room.</summary>
    public string? TakePicture()
    {
        if (!IsPlaying || Mode is not { IsOver: false } mode)
            return null;
        var room = DataBase.Current.Tables.FindRoom(DataBase.Current.GetDungeon().GetStage().GetCurrentRoom().GetRoomId());
        return mode.GetRoomRoot()!.Entity.Scene?.Key == room.Room ? RoomPicture.Take(Game, mode) : null;
    }

    /// <summary>Plays until the player is back home, or for this many seconds. Fails when he is stuck.</summary>
    public void Play(double seconds = double.MaxValue)
    {
        var end = Game.Runtime.Clock.RealTime + seconds;
        while (!IsHome && Game.Runtime.Clock.RealTime < end)
        {
            computer.Think();
            Help();
            Game.Runtime.RunFrame(1 / 30.0);
            var now = Game.Runtime.Clock.RealTime;
            if (NameRoom() is { } name && name != room.Name)
            {
                if (room.Name.Length > 0)
                    Stays.Add((room.Name, now - room.Since));
                room = (name, now);
            }
            if (IsHome)
                Stays.Add((room.Name, now - room.Since));
            if (now - room.Since > LongestStay)
                Assert.Fail($"stuck in {room.Name}: {computer.Doing} {Game.Framework.GetUIManager().GetTopPopup()}\n{DescribeFight()}\nafter {string.Join(", ", Stays)}");
        }
    }

    public void Dispose()
    {
        Game.Runtime.Application.End();
        player.Dispose();
    }

    /// <summary>Begins the same dungeon again, from the lobby.</summary>
    public void PlayAgain()
    {
        Begin();
        Game.Framework.EnterDungeon();
        Game.RunUntil(() => Mode != null);
        Play();
    }

    private void Begin()
    {
        if (player.DataBase.IsTutorialDungeon())
            player.DataBase.Reward();   // ends the first lesson
        AutoPlayer.KnownLessons.Complete();
        player.DataBase.GetRecord().SetRecord(RecordType.TopDungeon, dungeon - 1);
        player.DataBase.GetRecord().SetRecord(RecordType.CurrentDungeon, dungeon);
        if (dungeon == Tower)
            player.DataBase.StartRoguelikeRun();
        else
            player.DataBase.StartDungeonRun(dungeon, DataBase.Current.Tables.FindDungeon(dungeon).StartStage);
        DataBase.Current.GetDungeon().GetHero().GetMovingWeapon().SetId(1101);
        Game.Runtime.Settings.SetInt("EnterDungeon", dungeon);
    }

    // The name of the current room; null between two rooms.
    private string? NameRoom()
    {
        if (Mode?.GetRoomRoot() is not { } root || !DataBase.Current.GetDungeon().IsInProgress())
            return null;
        var stage = DataBase.Current.GetDungeon().GetStage();
        var id = stage.HasMap() ? stage.GetCurrentRoom().GetRoomId() : stage.GetReadyRoomId();
        return $"{stage.GetStage()}{(stage.IsHard() ? " hard" : "")}:{DataBase.Current.Tables.FindRoom(id).Room}{root.Entity.Name[8..]}";
    }

    private string DescribeFight()
    {
        var hero = Mode?.Player;
        return string.Join("\n", Game.FindAll<ACharacter>().Where(one => one.GetSide() == 2 || one == hero)
            .Select(one => $"  {one.GetType().Name} {one.GetName()} in {one.Entity.Parent?.Name} {one.Transform.Position - Mode!.GetRoomRoot()!.Transform.Position} health {one.GetHp():0} target {one.GetTarget()}"))
            + $"\n  gun {hero?.GetFixedWeapon()?.GetId()}, companion {hero?.GetMovingWeapon()?.GetId()}, {hero?.GetFireState()}";
    }

    private void Help()
    {
        if (Mode?.Player is not { } hero || Mode.GetCurrentPage() is not PageDungeon || hero.IsDead())
            return;
        hero.NoDamage = true;
        if (hero.GetFixedWeapon() is not { } gun || Game.Runtime.Clock.RealTime < nextHelp)
            return;
        nextHelp = Game.Runtime.Clock.RealTime + 0.2;
        foreach (var other in Game.FindAll<ACharacter>())
        {
            if (other.GetSide() != 2 || !other.IsTargetable())
                continue;
            var health = gun.GetDamage(null) * (other.GetHitterType() == HitterType.Boss ? HitsOfBoss : HitsOfMonster);
            if (other.GetHpMax() > health)
                other.SetHealth(health, health, 0);
        }
    }
}
