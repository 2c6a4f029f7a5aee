using System.Collections.Concurrent;
using System.Numerics;

namespace Engine;

/// <summary>
/// Lends arrays for pixels and the like. Hundreds are on their way at once while a scene is loaded; the garbage collector leaves them where
/// they are, as it would otherwise copy all of them again and again while frames wait. Any thread may use it.
/// </summary>
internal static class Buffers
{
    private const long MostKept = 1 << 23;   // bytes of each length, or a single one: many small ones must not take the place of the large

    private static readonly ConcurrentBag<byte[]>[] spare = [.. Enumerable.Range(0, 32).Select(_ => new ConcurrentBag<byte[]>())];   // by the power of two that is their length
    private static readonly long[] kept = new long[spare.Length];

    /// <summary>It may be longer, and holds whatever was there before.</summary>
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
