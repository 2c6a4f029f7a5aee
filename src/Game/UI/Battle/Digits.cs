using System.Globalization;

namespace Game.UI.Battle;

/// <summary>Texts for numbers that change with every shot. Each text is created only once and then kept.</summary>
internal static class Digits
{
    private static readonly string?[] known = new string?[1000];

    public static string Of(int number) => (uint)number < known.Length
        ? known[number] ??= number.ToString(CultureInfo.InvariantCulture)
        : number.ToString(CultureInfo.InvariantCulture);
}
