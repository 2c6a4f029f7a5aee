using Game.Characters;
using Game.Play;
using Game.Tests.Data;
using Game.UI.Pages;

namespace Game.Tests.Rooms;

/// <summary>
/// A whole dungeon from the landing to the way home, played by the computer with keys and taps. The hero is strong: he
/// falls only into what no health helps against, and nobody takes long to beat.
/// </summary>
internal sealed class PlayedDungeon : IDisposable
{
    private const float HitsOfMonster = 4;
    private const float HitsOfBoss = 40;
    private const double LongestStay = 240;   // in one room

    private readonly TemporaryFolder folder = new();
    private readonly SavedPlayer player;
    private readonly AutoPlayer.Player computer;
    private readonly HashSet<ACharacter> met = [];

    public PlayedDungeon(int dungeon, int seed)
    {
        player = new SavedPlayer(folder.Path, seed: seed);
        player.Login();
        player.DataBase.Reward();   // the first lesson is over
        foreach (var lesson in DataBase.Current.Tables.GetRows<RowTutorial>())
            DataBase.Current.GetTutorial().Complete(lesson.Id);
        GameAssets.Register();
        var row = DungeonQueries.FindDungeon(DataBase.Current.Tables, dungeon);
        player.DataBase.GetRecord().SetRecord(RecordType.TopDungeon, dungeon - 1);
        player.DataBase.GetRecord().SetRecord(RecordType.CurrentDungeon, dungeon);
        player.DataBase.StartDungeonRun(dungeon, row.StartStage);
        DataBase.Current.GetDungeon().GetHero().GetMovingWeapon().SetId(1101);
        Game.Runtime.Settings.SetInt("EnterDungeon", dungeon);
        computer = new AutoPlayer.Player(Game.Runtime, seed) { EntersDungeons = false, Explores = true };
        Game.Framework.EnterDungeon();
    }

    public TestGame Game => player.Game;

    /// <summary>Which rooms he was in, and for how many seconds.</summary>
    public List<(string Room, double Seconds)> Stays { get; } = [];

    private DungeonMode? Mode => Game.Framework.GetCurrentMode() as DungeonMode;

    /// <summary>Until he is back home. Fails when he cannot go on.</summary>
    public void Play()
    {
        var (room, since) = ("", 0.0);
        while (Game.Framework.GetCurrentMode() is not LobbyMode)
        {
            computer.Think();
            Help();
            Game.Step();
            var now = Game.Runtime.Clock.RealTime;
            if (NameRoom() is { } name && name != room)
            {
                if (room.Length > 0)
                    Stays.Add((room, now - since));
                (room, since) = (name, now);
            }
            Assert.That(now - since, Is.LessThan(LongestStay), $"stuck in {room}: {computer.Doing}, {Mode?.Player?.Transform.Position}, after {string.Join(", ", Stays)}");
        }
    }

    public void Dispose()
    {
        player.Dispose();
        folder.Dispose();
    }

    // Null on the way from one to the next.
    private string? NameRoom()
    {
        if (Mode?.GetRoomRoot() is not { } root || !DataBase.Current.GetDungeon().IsInProgress())
            return null;
        var stage = DataBase.Current.GetDungeon().GetStage();
        var id = stage.HasMap() ? stage.GetCurrentRoom().GetRoomId() : stage.GetReadyRoomId();
        return $"{stage.GetStage()}:{RoomQueries.FindRoom(DataBase.Current.Tables, id).Room}{root.Entity.Name[8..]}";
    }

    private void Help()
    {
        if (Mode?.Player is not { } hero || Mode.GetCurrentPage() is not PageDungeon || hero.IsDead())
            return;
        hero.SetHealth(hero.GetHpMax(), hero.GetHpMax(), 0);
        if (hero.GetFixedWeapon() is not { } gun)
            return;
        foreach (var other in Game.FindAll<ACharacter>())
        {
            if (other.GetSide() != 2 || !other.IsTargetable() || !met.Add(other))
                continue;
            var health = gun.GetDamage(null) * (other.GetHitterType() == HitterType.Boss ? HitsOfBoss : HitsOfMonster);
            if (other.GetHpMax() > health)
                other.SetHealth(health, health, 0);
        }
    }
}
