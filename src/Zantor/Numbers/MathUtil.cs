namespace Zantor.Numbers;

/// <summary>Whole numbers that never turn around, and a clamp that accepts a min above the max: then what is not above the max becomes the min.</summary>
public static class MathUtil
{
    /// <summary>Stops at the largest number: whoever owns so much must not suddenly owe it.</summary>
    public static int Add(int amount, int more) => (int)Math.Clamp((long)amount + more, int.MinValue, int.MaxValue);

    public static int Multiply(int amount, int times) => (int)Math.Clamp((long)amount * times, int.MinValue, int.MaxValue);

    public static float Clamp(float value, float min, float max) => value > max ? max : value < min ? min : value;

    public static int Clamp(int value, int min, int max) => value > max ? max : value > min ? value : min;

    public static int Max(int a, int b) => a > b ? a : b;

    public static int Min(int a, int b) => a < b ? a : b;
}
