using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Evening;

/// <summary>
/// Measures how long the processor has worked for this thread, without the work of others on the machine. Where the system does
/// not tell, it is the time that has passed.
/// </summary>
internal static unsafe class Processor
{
    private const int ThreadClock = 3;

    /// <summary>The time in millionths of a second.</summary>
    public static long Time
    {
        get
        {
            var time = stackalloc long[2];
            return OperatingSystem.IsLinux() && GetTime(ThreadClock, time) == 0
                ? (time[0] * 1_000_000) + (time[1] / 1000)
                : Stopwatch.GetTimestamp() / (Stopwatch.Frequency / 1_000_000);
        }
    }

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int GetTime(int clock, long* time);
}
