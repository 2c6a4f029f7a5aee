using AutoPlayer;
using Engine.Input;
using Game.Play;
using Game.Rooms;
using Game.Stats;

namespace GalleryProgram.Tours;

/// <summary>Lets the computer play, prints the results, and sometimes takes a picture.</summary>
/// <param name="runtime">runs the game</param>
/// <param name="seed">another seed gives another game</param>
/// <param name="pictures">writes the pictures</param>
/// <param name="before">the one that played until the game was restarted; null for none</param>
internal sealed class SelfPlay(Runtime runtime, int seed, Pictures pictures, SelfPlay? before)
{
    private const double PatienceSec = 300;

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
    private (object? Mark, double Since) progress;
    private Visits? visits;

    public Dictionary<string, Action<ScriptLine>> Commands => new()
    {
        ["play"] = line => Play(line.Number(1), line.Has(2) ? line.Word(2) : ""),
        ["read"] = _ => player.Reads = true,
        ["learn"] = _ => player.Experience = new Experience(),
        ["explore"] = _ => player.Explores = true,
        ["thorough"] = _ => player.IsThorough = true,
        ["hard"] = _ => player.TakesHardWay = true,
        ["rest"] = _ => player.Rests = true,
        ["visits"] = _ => visits = new Visits(player, pictures),
    };

    /// <param name="seconds">the longest time to play</param>
    /// <param name="goal">the seconds between two pictures, or the mode or page at which to stop</param>
    private void Play(double seconds, string goal)
    {
        var isPlace = goal.Length > 0 && !char.IsDigit(goal[0]);
        if (isPlace)
            Tour.CheckPlace(goal);
        if (before?.visits != null)
            visits ??= new Visits(player, pictures);
        var shotEvery = goal.Length > 0 && !isPlace ? new ScriptLine([goal]).Number(0) : double.MaxValue;
        var (end, nextShot) = (runtime.Clock.RealTime + seconds, runtime.Clock.RealTime + shotEvery);
        progress = default;
        while (runtime.Clock.RealTime < end && !(isPlace && Tour.PlaceName.Contains(goal, StringComparison.Ordinal)))
        {
            player.Think();
            runtime.RunFrame(1 / 60.0);
            hands.Count(1 / 60.0);
            if (player.IsResting && guidance.IsLost(1 / 60.0))
                pictures.Take("lost");
            if (!DataBase.HasLoaded)
                continue;
            visits?.Watch();
            TellDeath();
            TellClear();
            CheckProgress();
            if (runtime.Clock.FrameNumber % 30 == 0)
                pictures.CheckRestingTexts();
            // No picture while the screen is covered by one of the room before, which is missing without a window.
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

    // Reports a player who gets nowhere for too long: in a run he finds no new room, and in the lobby nothing changes that is worth saving.
    private void CheckProgress()
    {
        var (now, room) = (runtime.Clock.RealTime, Run?.GetRoomRoot());
        var mark = room ?? (object)DataBase.Current.GetSaveNum();
        if (!mark.Equals(progress.Mark))
            progress = (mark, now);
        if (now - progress.Since > PatienceSec)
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

    // Prints when a dungeon is first cleared, to compare that with the first evening in docs/balance.md.
    private void TellClear()
    {
        if (Count(RecordType.TopDungeon) is var top && top == cleared)
            return;
        cleared = top;
        Console.WriteLine($"{Minute}: dungeon {top} cleared, strength {Count(RecordType.CombatRate)}, of it guns {Framework.GetInstance().GetCombatRate()!.WeaponCombat}, "
            + $"the next asks for {DataBase.Current.Tables.FindDungeonCombat(top + 1).RecommendCombat}, {deaths} deaths");
    }
}
