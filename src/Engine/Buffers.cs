using System.Collections.Concurrent;
using System.Numerics;

namespace Engine;

/// <summary>
/// Lends arrays for pixels and other large data. Hundreds are in use at once while a scene is loaded, and the garbage collector would copy
/// them again and again while frames wait: so it is told to leave them in place. Can be used from any thread.
/// </summary>
internal static class Buffers
{
    private const long MostKept = 1 << 23;   // bytes kept for reuse per array length; one array is always kept, whatever its size

    // Arrays kept for reuse; those at index n are 2^n bytes long.
    private static readonly ConcurrentBag<byte[]>[] spare = [.. Enumerable.Range(0, 32).Select(_ => new ConcurrentBag<byte[]>())];
    private static readonly long[] kept = new long[spare.Length];

    /// <summary>Lends an array. It may be longer than asked for, and holds old data.</summary>
    public static byte[] Rent(int length)
    {
        var power = BitOperations.Log2((uint)Math.Max(1, length - 1)) + 1;
        if (!spare[power].TryTake(out var buffer))
            return GC.AllocateUninitializedArray<byte>(1 << power, pinned: true);
        Interlocked.Add(ref kept[power], -buffer.Length);
        return buffer;
    }

    public static void Return(byte[] buffer)
    {
        var power = BitOperations.Log2((uint)buffer.Length);
        if (Interlocked.Add(ref kept[power], buffer.Length) <= Math.Max(MostKept, buffer.Length))
            spare[power].Add(buffer);
        else
            Interlocked.Add(ref kept[power], -buffer.Length);
    }
}
