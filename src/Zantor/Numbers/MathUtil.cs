namespace Zantor.Numbers;

/// <summary>Unlike the library's, these accept a min above the max: then what is not above the max becomes the min.</summary>
public static class MathUtil
{
    public static float Clamp(float value, float min, float max) => value > max ? max : value < min ? min : value;

    public static int Clamp(int value, int min, int max) => value > max ? max : value > min ? value : min;

    public static int Max(int a, int b) => a > b ? a : b;

    public static int Min(int a, int b) => a < b ? a : b;
}
