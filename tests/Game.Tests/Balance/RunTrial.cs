using Game.Fights.Effects;
using Game.Play;
using Game.Rooms;
using Game.Start;
using Game.Stats;
using Game.Tests.Data;

namespace Game.Tests.Balance;

/// <summary>Health is counted in whole lives.</summary>
internal sealed record Fight(string Room, int Gun, double Seconds, float HealthLost);

internal sealed record Run(int Dungeon, bool IsWon, int Gold, List<Fight> Fights);

/// <summary>A player who is as strong as a dungeon asks for fights his way through its rooms. Traps and chests are left out.</summary>
internal sealed class RunTrial : IDisposable
{
    private const float PotionHeals = 1 / 3f;
    private const float PotionAt = 0.35f;
    private const double LongestFight = 150;
    private const int Gold = 9001;

    // New at dungeon 1, 2, …
    private static readonly int[][] gear =
        [[1101], [1102], [], [5101, 5201, 5301], [1103, 5401], [5102, 5202], [], [5302, 5402], [], [5203], [], [5103], [1104], [], [5303], [], [5403], []];

    private readonly TemporaryFolder folder = new();
    private readonly SavedPlayer player;
    private readonly Random luck;
    private readonly int seed;

    public RunTrial(int seed)
    {
        this.seed = seed;
        luck = new Random(seed);
        player = new SavedPlayer(folder.Path, seed: seed);
        player.Login();
        player.DataBase.Reward();   // the first lesson, in which nobody dies, is over
        KnownLessons.Complete();   // nobody reads them here
        GameAssets.Register();
    }

    private DungeonMode Mode => (DungeonMode)player.Game.Framework.GetCurrentMode()!;

    private static StageDataWrapper Stage => DataBase.Current.GetDungeon().GetStage();

    private ITableStore Tables => player.Game.Framework.GetTableStore();

    public Run Play(int dungeon)
    {
        var fights = new List<Fight>();
        var gold = 0;
        var potions = 1;   // bought or found on the way
        var health = 1f;
        var companion = GrowUpTo(dungeon);
        var row = DungeonQueries.FindDungeon(Tables, dungeon);
        var gun = FirstGun(row.Area);
        for (var stage = row.StartStage; stage <= row.EndStage && health > 0; stage++)
        {
            if (stage > row.StartStage)
                gun = Better(gun);
            player.DataBase.StartDungeonRun(dungeon, stage);
            player.DataBase.GetRecord().SetRecord(RecordType.CurrentDungeon, dungeon);
            var record = DataBase.Current.GetDungeon().GetHero();
            record.GetFixedWeapon().SetId(gun);
            record.GetMovingWeapon().SetId(companion);
            record.SetHealth(health * record.GetHealth());
            Stage.BuildStage(isHard: false);
            foreach (var (x, y, type) in Rooms().ToList())
            {
                if (type == RoomType.Health)
                    health = Math.Min(1, health + 0.5f);
                if (type is not (RoomType.Monster or RoomType.GoalBattle or RoomType.GoalHelicopter or RoomType.Boss) || health <= 0)
                    continue;
                GoTo(x, y);
                var room = RoomQueries.FindRoom(Tables, Stage.GetCurrentRoom().GetRoomId()).Room;
                var (seconds, lost, left) = PlayFight(health, ref potions);
                fights.Add(new Fight(room, gun, seconds, lost));
                health = left;
            }
            gold += DataBase.Current.GetDungeon().GetInventory().GetAmount(Gold);
        }
        return new Run(dungeon, health > 0, gold, fights);
    }

    public void Dispose()
    {
        player.Dispose();
        folder.Dispose();
    }

    private (double Seconds, float Lost, float Left) PlayFight(float health, ref int potions)
    {
        var game = player.Game;
        game.Framework.Change<PauseMode>();
        game.RunUntil(() => game.Framework.GetCurrentMode() is PauseMode);
        game.Framework.Change<DungeonMode>();
        game.RunUntil(() => game.Framework.GetCurrentMode() is DungeonMode { Player.IsLocked: false } mode && mode.GetRoomRoot() != null, 20);
        game.Step(0.3);
        var hero = Mode.Player!;
        hero.SetHealth(health * hero.GetHpMax(), hero.GetHpMax(), 0);
        hero.Transform.Position = Mode.GetRoomRoot()!.GetStartPosition();
        hero.NoDamage = false;
        game.FindAll<UIJoystick>().ForEach(stick => stick.Entity.SetActive(false));   // it would tell him to stand still
        var bot = new FightBot(game, hero, seed);
        var (start, lost, before) = (game.Runtime.Clock.RealTime, 0f, hero.GetHp());
        Mode.StartRoom();
        while (game.Runtime.Clock.RealTime - start < LongestFight && hero.GetHp() > 0 && Stage.GetCurrentRoom().GetRoomState() is not (RoomState.Clear or RoomState.Finish))
        {
            bot.Play(game.Runtime.Clock.RealTime);
            Step();
        }
        var seconds = game.Runtime.Clock.RealTime - start;
        for (var i = 0; i < 60 * 6 && hero.GetHp() > 0 && bot.PickUp(game.FindAll<AItem>()); i++)
            Step();
        if (hero.GetHp() > 0 && hero.GetHp() < PotionAt * hero.GetHpMax() && potions-- > 0)
            hero.Heal(PotionHeals);
        return (seconds, lost / hero.GetHpMax(), hero.GetHp() / hero.GetHpMax());

        void Step()
        {
            game.Step();
            lost += Math.Max(0, before - hero.GetHp());
            before = hero.GetHp();
        }
    }

    /// <summary>Gives what a player has who comes here for the first time, and trains until the power is the one asked for.</summary>
    private int GrowUpTo(int dungeon)
    {
        var data = player.DataBase;
        var (rank, lobby, rate) = (data.GetOperationRank(), data.GetLobby(), player.Game.Framework.GetCombatRate()!);
        while (OperationRankQueries.FindOperationRank(Tables, rank.GetLevel()) is { Dungeon: var last } && last < dungeon)
            rank.LevelUp();
        var owned = gear.Take(dungeon).SelectMany(ids => ids).ToList();
        foreach (var id in owned)
        {
            lobby.GetInventory().AddNewItem(id, 0);
            lobby.EquipIfBetter(lobby.GetInventory().GetItemsInIdOrder().Last(item => item.GetId() == id).GetUid());
        }
        rate.RecalculateCombatRate();
        var need = DungeonCombatQueries.FindDungeonCombat(Tables, dungeon).RecommendCombat;
        while (rate.CurrentCombatRate < need)
        {
            var kind = new[] { WeaponSubCategory.Point, WeaponSubCategory.Area, WeaponSubCategory.Bow, WeaponSubCategory.Etc }
                .Where(kind => lobby.GetInventory().GetFixedWeaponItemsBy(kind, ItemGrade.A).Any())
                .MinBy(kind => rank.GetMaxWeaponLevel(kind, ItemGrade.A));
            if (rank.GetMaxWeaponLevel(kind, ItemGrade.A) >= rank.WeaponLevelCap)
                break;
            rank.TrainWeaponBand(kind, ItemGrade.A);
            rate.RecalculateCombatRate();
        }
        return owned.Last(id => id < 2000);
    }

    /// <summary>What the wheel gives at the start: a gun of grade B in the first area, mostly C later.</summary>
    private int FirstGun(int area) => (area == 1) == (luck.Next(5) > 0) ? 2102 + (100 * luck.Next(4)) : 2101 + (100 * luck.Next(4));

    private static int Better(int gun) => gun % 100 < 3 ? gun + 1 : gun;

    private static IEnumerable<(int X, int Y, RoomType Type)> Rooms() =>
        Enumerable.Range(0, 20).SelectMany(y => Enumerable.Range(0, 20).Select(x => (x, y, Stage.GetRoom(x, y).GetRoomType())));

    /// <summary>Puts the run into that room, whatever lies between.</summary>
    private static void GoTo(int x, int y)
    {
        while (Stage.GetPosX() < x)
            Stage.MoveRight();
        while (Stage.GetPosX() > x)
            Stage.MoveLeft();
        while (Stage.GetPosY() < y)
            Stage.MoveDown();
        while (Stage.GetPosY() > y)
            Stage.MoveUp();
    }

    private sealed class PauseMode : ModeActivity;
}
