/*
 * Charges every frame with the time, compiling, garbage collection and memory that it cost, and
 * keeps the slow ones with a cause. Note runs once after a frame: it compares the runtime's
 * running totals with the values that Reset stored, files the frame as slow, as part of a fight or
 * as part of a wait, and then calls Reset for the next one. Work between two frames that should
 * not count needs another Reset after it. Print comes last and needs at least one noted frame,
 * because it divides by their number.
 */
using System.Globalization;
using System.Runtime;
using Game.Play;
using Game.Rooms;
using Game.UI.Start;

namespace Evening;

/// <summary>Finds the frames that took long, and what the game did in them.</summary>
internal sealed class Meter
{
    private const double Long = 12;   // milliseconds; the rest of a frame is for the graphics card
    /// <summary>
    /// Only Print uses this limit. Covered frames between 12 and 33 ms are still kept and listed
    /// under their cause.
    /// </summary>
    private const double LongestCovered = 33;

    /// <summary>
    /// Without the card's part, the sum in Note is the work of the game alone.
    /// </summary>
    private static readonly FramePart[] parts = [.. Enum.GetValues<FramePart>().Where(part => part != FramePart.Card)];

    private readonly Runtime runtime;
    private readonly List<Frame> slow = [];
    private readonly List<string> missed = [];   // sprites that this frame had to wait for
    /// <summary>
    /// Totals in milliseconds as they stood at the last Reset; the current total minus these is
    /// what the frame has cost.
    /// </summary>
    private double compiled, collected;
    /// <summary>
    /// The first is such a starting value too, while the second adds up over all frames.
    /// </summary>
    private long allocated, calls;
    private int frames;
    private readonly List<(string Dungeon, int Frames, int Allocating, long Bytes)> fights = [];
    private readonly List<(double Seconds, string Way)> waits = [];
    /// <summary>
    /// When the loading view appeared and from which place; null while it is not shown.
    /// </summary>
    private (double Since, string From)? cover;
    private string placeBefore = "";
    private bool isFight;

    public Meter(Runtime runtime)
    {
        this.runtime = runtime;
        // This clock counts millionths of a second, so the times of the parts have to be divided
        // by 1000 to get milliseconds.
        runtime.Times.Clock = static () => Processor.Time;
        runtime.Painter.Atlas.Missed = sprite => missed.Add(sprite.Name);
        Reset();
    }

    /// <summary>Called after each frame with its time, and with what the game did in it.</summary>
    public Action<double, string>? Measured { get; set; }

    public void Note()
    {
        var bytes = GC.GetAllocatedBytesForCurrentThread() - allocated;   // read first, because this method allocates too
        frames++;
        calls += runtime.Painter.Batch.RunCount;
        var time = parts.Sum(part => runtime.Times[part]) / 1000.0;
        var place = FindPlace();
        // A sum of 12500 gives 12.5 ms and is slow. When the place has changed during the frame,
        // both are named.
        if (time > Long)
            NoteSlow(time, place == placeBefore ? place : $"{placeBefore} > {place}");
        // Describe reads the differences and the missed sprites, so it has to run before Reset
        // clears them.
        Measured?.Invoke(time, Describe());
        NoteFight(bytes);
        // Needs the place of the frame before, so placeBefore may change only afterwards.
        NoteWait(place);
        placeBefore = place;
        Reset();
    }

    /// <summary>Begins the next frame: what is compiled, collected or allocated from now on counts for that one.</summary>
    public void Reset()
    {
        missed.Clear();
        compiled = JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds;
        collected = GC.GetTotalPauseDuration().TotalMilliseconds;
        allocated = GC.GetAllocatedBytesForCurrentThread();
    }

    public void Print()
    {
        Console.WriteLine($"{frames} frames; the game itself took more than {Long} ms in {slow.Count(frame => !frame.IsCovered)} of those in which one can play, "
            + $"and more than {LongestCovered} ms in {slow.Count(frame => frame.IsCovered && frame.Time > LongestCovered)} behind the loading view");
        Console.WriteLine($"{calls / frames} calls to the graphics card a frame");
        // A collection of a higher generation also counts for the lower ones, so the first number
        // includes the other two.
        Console.WriteLine($"{GC.CollectionCount(0)} collections, {GC.CollectionCount(1)} of them larger and {GC.CollectionCount(2)} full, {GC.GetTotalPauseDuration().TotalMilliseconds:0} ms in all");
        Console.WriteLine($"{JitInfo.GetCompiledMethodCount(currentThread: true)} methods compiled while the game waited for them, {JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds:0} ms in all");
        Console.WriteLine("the longest waits behind the loading view:");
        foreach (var (seconds, way) in waits.OrderByDescending(wait => wait.Seconds).Take(6))
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"  {seconds,6:0.0} s   {way}"));
        Console.WriteLine("what fights allocate:");
        // With 600 frames of which 20 allocated, this prints one of 30. Max avoids a division by
        // zero when none did.
        foreach (var (dungeon, count, allocating, bytes) in fights)
            Console.WriteLine($"  {bytes / count,6} bytes a frame, in one of {count / Math.Max(1, allocating),3}   {dungeon}, {count} frames");
        foreach (var cause in slow.GroupBy(frame => frame.Cause).OrderByDescending(cause => cause.Max(frame => frame.Time)))
        {
            Console.WriteLine($"{cause.Key}: {cause.Count()} frames");
            foreach (var frame in cause.OrderByDescending(frame => frame.Time).Take(12))
                Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"  {frame.Time,6:0.0} ms at {frame.Second,6:0.0} s  {(frame.IsCovered ? "(loading) " : "")}{frame.Place}  {frame.Details}"));
        }
    }

    // Adds what a frame of a fight has allocated. The frames in which the hero enters the room do not count.
    private void NoteFight(long bytes)
    {
        var mode = Framework.GetInstance()?.GetCurrentMode() as DungeonMode;
        var wasFight = isFight;
        // Here cover is still as the previous frame left it, because NoteWait runs later.
        isFight = mode?.GetRoomState() == RoomState.Start && mode.GetLiveMonsterCount() > 0 && cover == null;
        if (!isFight || !wasFight)
            return;
        var dungeon = $"dungeon {DataBase.Current.GetDungeon().GetStage().GetDungeon()}";
        // Only the last entry is compared, so a dungeon that is fought in again after another one
        // gets a new line.
        if (fights.Count == 0 || fights[^1].Dungeon != dungeon)
            fights.Add((dungeon, 0, 0, 0));
        // The entry is a copy of a value, so the new sums have to be written back into the list.
        var fight = fights[^1];
        fights[^1] = (dungeon, fight.Frames + 1, fight.Allocating + (bytes > 0 ? 1 : 0), fight.Bytes + bytes);
    }

    // Measures how long the player looks at the loading view between two pages.
    private void NoteWait(string place)
    {
        var now = runtime.Clock.RealTime;
        var isCovered = runtime.Painter.IsCovered || runtime.Scenes.Find<UILoading>() != null;
        // Keeps the first moment of a wait. A view that appears at 10.0 s and is gone at 12.5 s
        // adds one wait of 2.5 s; a wait that has not ended is not added.
        if (isCovered)
            cover ??= (now, placeBefore);
        else if (cover is { } start)
            waits.Add((now - start.Since, $"{start.From} > {place}"));
        if (!isCovered)
            cover = null;
    }

    private void NoteSlow(double time, string place)
    {
        var slowest = parts.MaxBy(part => runtime.Times[part]);
        var compiling = JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds - compiled;
        var collecting = GC.GetTotalPauseDuration().TotalMilliseconds - collected;
        // Compiling or collecting is the cause when it took more than half of the frame: in 20 ms,
        // 11 ms of compiling are enough, but 8 ms of each are not, and then the slowest part is
        // named.
        var cause = compiling > time / 2 ? "compiling" : collecting > time / 2 ? "garbage collection" : slowest.ToString();
        slow.Add(new Frame(runtime.Clock.RealTime, time, cover != null, cause, place, Describe()));
    }

    private string Describe()
    {
        var details = string.Join(", ", parts.Where(part => runtime.Times[part] > 1000).Select(part => $"{part} {runtime.Times[part] / 1000}"));
        return string.Create(CultureInfo.InvariantCulture,
            $"({details}; compiling {JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds - compiled:0}, garbage collection {GC.GetTotalPauseDuration().TotalMilliseconds - collected:0}, {(GC.GetAllocatedBytesForCurrentThread() - allocated) / 1e6:0.0} MB) {string.Join(' ', missed)}");
    }

    private static string FindPlace()
    {
        // Mode, page and room may each be missing; their names are then empty, and Trim removes
        // the space before a missing room.
        var mode = Framework.GetInstance()?.GetCurrentMode();
        var room = (mode as DungeonMode)?.GetRoomRoot();
        return $"{mode?.GetType().Name}/{mode?.GetCurrentPage()?.GetType().Name} {(room.Exists() ? room.Entity.Name : "")}".Trim();
    }
}
