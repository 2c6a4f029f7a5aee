namespace Zantor.Numbers;

/// <summary>
/// Whole numbers that don't overflow, and a clamp that allows a min above the max: any value above the max then becomes the max, and every other one the min.
/// </summary>
public static class MathUtil
{
    /// <summary>Adds two amounts. The sum stops at the largest number, because it would otherwise become negative.</summary>
    public static int Add(int amount, int more) => (int)Math.Clamp((long)amount + more, int.MinValue, int.MaxValue);

    public static int Multiply(int amount, int times) => (int)Math.Clamp((long)amount * times, int.MinValue, int.MaxValue);

    public static float Clamp(float value, float min, float max) => value > max ? max : value < min ? min : value;

    public static int Clamp(int value, int min, int max) => value > max ? max : value > min ? value : min;

    public static int Max(int a, int b) => a > b ? a : b;

    public static int Min(int a, int b) => a < b ? a : b;
}
