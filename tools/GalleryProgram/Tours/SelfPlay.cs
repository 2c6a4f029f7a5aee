using AutoPlayer;
using Engine.Input;
using Game.Play;
using Game.Rooms;
using Game.Stats;

namespace GalleryProgram.Tours;

/// <summary>Lets the computer play, tells what comes of it, and takes pictures now and then.</summary>
/// <param name="runtime">where</param>
/// <param name="seed">another one plays another game</param>
/// <param name="pictures">of what it sees</param>
/// <param name="before">has played until the game was started anew</param>
internal sealed class SelfPlay(Runtime runtime, int seed, Pictures pictures, SelfPlay? before)
{
    private const double LongestInRoom = 300;

    private readonly Player player = new(runtime, seed)
    {
        Reads = before?.player.Reads == true,
        Rests = before?.player.Rests == true,
        Explores = before?.player.Explores == true,
        IsThorough = before?.player.IsThorough == true,
        TakesHardWay = before?.player.TakesHardWay == true,
        Experience = before?.player.Experience,
    };
    private readonly TiedHands hands = new(runtime);
    private readonly Guidance guidance = new(runtime);
    private int cleared = before?.cleared ?? 0;
    private int deaths = before?.deaths ?? 0;
    private (object? Room, double Since) progress;

    public Dictionary<string, Action<ScriptLine>> Commands => new()
    {
        ["play"] = line => Play(line.Number(1), line.Has(2) ? line.Word(2) : ""),
        ["read"] = _ => player.Reads = true,
        ["learn"] = _ => player.Experience = new Experience(),
        ["explore"] = _ => player.Explores = true,
        ["thorough"] = _ => player.IsThorough = true,
        ["hard"] = _ => player.TakesHardWay = true,
        ["rest"] = _ => player.Rests = true,
    };

    /// <summary>So much time has passed at once that nobody could see a new room.</summary>
    public void Skip() => progress = default;

    /// <param name="seconds">for so long at most</param>
    /// <param name="goal">the seconds from picture to picture, or the mode or page at which it ends</param>
    private void Play(double seconds, string goal)
    {
        var isPlace = goal.Length > 0 && !char.IsDigit(goal[0]);
        if (isPlace)
            Tour.CheckPlace(goal);
        var shotEvery = goal.Length > 0 && !isPlace ? new ScriptLine([goal]).Number(0) : double.MaxValue;
        var (end, nextShot) = (runtime.Clock.RealTime + seconds, runtime.Clock.RealTime + shotEvery);
        while (runtime.Clock.RealTime < end && !(isPlace && Tour.PlaceName.Contains(goal, StringComparison.Ordinal)))
        {
            player.Think();
            runtime.RunFrame(1 / 60.0);
            hands.Count(1 / 60.0);
            if (player.IsResting && guidance.IsLost(1 / 60.0))
                pictures.Take("lost");
            if (!DataBase.HasLoaded)
                continue;
            TellDeath();
            TellClear();
            CheckProgress();
            if (runtime.Clock.FrameNumber % 30 == 0)
                pictures.CheckRestingTexts();
            // What covers a change of room is a picture of the room before, which nobody has drawn here. Then it is wiped away.
            if (runtime.Painter.IsCovered)
                nextShot = Math.Max(nextShot, runtime.Clock.RealTime + 0.25);
            if (runtime.Clock.RealTime < nextShot)
                continue;
            nextShot += shotEvery;
            pictures.Take("plays");
            Console.WriteLine($"  {player.Doing}; dungeon {Stage.GetDungeon()}, stage {Stage.GetStage()}; cleared up to {Count(RecordType.TopDungeon)}, "
                + $"{Count(RecordType.PlayerDead)} deaths, strength {Count(RecordType.CombatRate)}, scrap {DataBase.Current.GetLobby().GetInventory().GetAmount(ItemIds.Scrap)}");
        }
        foreach (var key in (ReadOnlySpan<Key>)[Key.W, Key.A, Key.S, Key.D])
            runtime.Input.Keys.Set(key, false);
        Console.WriteLine(hands);
    }

    private static StageDataWrapper Stage => DataBase.Current.GetDungeon().GetStage();

    private static DungeonMode? Run => Framework.GetInstance()?.GetCurrentMode() as DungeonMode;

    private string Minute => $"{runtime.Clock.RealTime / 60,5:0.0} min";

    private static int Count(RecordType record) => DataBase.Current.GetRecord().GetRecord(record, 0);

    // Whoever finds no new room for so long hangs: in a fight, before a door, or between the pages of the lobby.
    private void CheckProgress()
    {
        var (now, room) = (runtime.Clock.RealTime, Run?.GetRoomRoot());
        if (progress.Since == 0 || (room != null && room != progress.Room))
            progress = (room, now);
        if (now - progress.Since > LongestInRoom)
            throw new TimeoutException($"hangs at {Minute}: {player.Doing} in {Tour.PlaceName}, {room?.Entity.Scene?.Key} {Framework.GetInstance()?.GetUIManager().GetTopPopup()?.GetType().Name}");
    }

    private void TellDeath()
    {
        if (Count(RecordType.PlayerDead) is var dead && dead == deaths)
            return;
        deaths = dead;
        Console.WriteLine($"{Minute}: died in dungeon {Stage.GetDungeon()}, stage {Stage.GetStage()}, {Run?.GetRoomRoot()?.Entity.Scene?.Key}, "
            + $"strength {Count(RecordType.CombatRate)}, {Run?.Player?.GetHpMax():0} health");
    }

    // What the first evening of docs/balance.md is held against.
    private void TellClear()
    {
        if (Count(RecordType.TopDungeon) is var top && top == cleared)
            return;
        cleared = top;
        Console.WriteLine($"{Minute}: dungeon {top} cleared, strength {Count(RecordType.CombatRate)}, of it guns {Framework.GetInstance().GetCombatRate()!.WeaponCombat}, "
            + $"the next asks for {DataBase.Current.Tables.FindDungeonCombat(top + 1).RecommendCombat}, {deaths} deaths");
    }
}
