using System.Globalization;
using Game.Fights.Characters.Monsters;
using Game.Play;
using Game.Rooms;
using Game.Tests.Start;

namespace Game.Tests.Play;

/// <summary>Lets the computer play the game from the first start on, only with keys and taps.</summary>
public sealed class WholeGameTests
{
    private const double LongestInRoom = 300;

    private static IEnumerable<int> Seeds => Enumerable.Range(1, TestRun.IsLong ? 100 : 1);

    /// <summary>The player gets to the third dungeon, and in the long tests past the first boss.</summary>
    [TestCaseSource(nameof(Seeds)), Category("Slow")]
    public void A_new_player_gets_ever_further(int seed)
    {
        var goal = TestRun.IsLong ? 6 : 2;
        using var folder = new TemporaryFolder();
        using var game = new LaunchedGame(folder.Path);
        var player = new AutoPlayer.Player(game.Runtime, seed);
        var (sinceRoom, room) = (0.0, "");
        var progress = new List<string>();
        var deaths = 0;
        for (var top = 0; top < goal;)
        {
            player.Think();
            game.Step(1 / 60.0);
            var place = $"{game.Mode?.GetType().Name} {(game.Mode as DungeonMode)?.GetRoomRoot()?.Entity.Name}";
            (sinceRoom, room) = place == room ? (sinceRoom + (1 / 60.0), room) : (0, place);
            Assert.That(sinceRoom, Is.LessThan(LongestInRoom), $"stuck in {room}, {Describe(game, player)}; {string.Join(' ', progress)}");
            Assert.That(game.Runtime.Clock.RealTime, Is.LessThan(goal * 1800), $"takes too long; {string.Join(' ', progress)}");
            if (!DataBase.HasLoaded)
                continue;
            var record = DataBase.Current.GetRecord();
            if (record.GetRecord(RecordType.PlayerDead, 0) > deaths)
            {
                deaths++;
                progress.Add($"died in {(game.Mode as DungeonMode)?.GetRoomRoot()?.Entity.Scene?.Key};");
            }
            if (record.GetRecord(RecordType.TopDungeon, 0) == top)
                continue;
            top = record.GetRecord(RecordType.TopDungeon, 0);
            progress.Add(string.Create(CultureInfo.InvariantCulture,
                $"{top}: {game.Runtime.Clock.RealTime / 60:0.0} min, {record.GetRecord(RecordType.PlayerDead, 0)} deaths, power {record.GetRecord(RecordType.CombatRate, 0)};"));
        }
        TestContext.Out.WriteLine($"Seed {seed}: {string.Join(' ', progress)}");
    }

    /// <summary>The second world opens with the last star of the first, so the player has to play earlier dungeons again.</summary>
    [Test, Category("Slow")]
    public void Whoever_has_cleared_the_first_world_finds_the_way_to_the_second()
    {
        using var folder = new TemporaryFolder();
        using var game = new LaunchedGame(folder.Path);
        game.RunUntil(() => game.Mode != null && DataBase.HasLoaded);
        var (data, record) = (DataBase.Current, DataBase.Current.GetRecord());
        data.Reward();
        AutoPlayer.KnownLessons.Complete();
        foreach (var row in data.Tables.GetRows<RowStar>())
        {
            var stars = data.GetWorldMap().GetDungeonStar(row.Id);
            stars.SetStar2();
            stars.SetStar3();
            if (row.Id > 1)
                stars.SetStar1();
            record.SetRecord(RecordType.TopDungeon, row.Id);
            record.SetRecord(RecordType.CurrentDungeon, row.Id);
        }
        record.SetRecord(RecordType.StarCount, data.GetWorldMap().GetTotalStars());
        game.Framework.GotoLobby();

        var (player, last) = (new AutoPlayer.Player(game.Runtime, seed: 1), record.GetRecord(RecordType.TopDungeon, 0));
        while (record.GetRecord(RecordType.CurrentDungeon, 0) <= last)
        {
            player.Think();
            game.Runtime.RunFrame(1 / 30.0);
            Assert.That(game.Runtime.Clock.RealTime, Is.LessThan(1200), Describe(game, player));
        }
    }

    private static string Describe(LaunchedGame game, AutoPlayer.Player player)
    {
        var mode = game.Mode as DungeonMode;
        var (room, hero) = (mode?.GetRoomRoot(), mode?.Player);
        var place = room != null && hero != null ? hero.Transform.Position - room.Transform.Position : default;
        return mode == null
            ? $"{player.Doing} in {game.Views.GetTopPopup()?.GetType().Name ?? game.Mode?.GetCurrentPage()?.GetType().Name}"
            : $"{room?.Entity.Scene?.Key} at {place.X:0.0} {place.Y:0.0}: {player.Doing}, {mode.GetRoomState()}, {mode.GetLiveMonsterCount()} monsters: "
                + string.Join(", ", game.Runtime.Scenes.FindAll<AMonster>().Select(monster =>
                    $"{monster.Entity.Name} {monster.State} {monster.GetHp()} at {monster.GetPosition() - room?.Transform.Position}"));
    }
}
