using System.Globalization;

namespace Engine.Input;

/// <summary>The letters printed on the player's keyboard: a French one has an A where a US keyboard has the Q.</summary>
public sealed class KeyNames
{
    private const int Letters = 26;

    private readonly string[] names = Enum.GetNames<Key>();

    public KeyNames()
    {
        names[(int)Key.Escape] = "Esc";
        for (var digit = 0; digit <= 9; digit++)
            names[(int)Key.D0 + digit] = digit.ToString(CultureInfo.InvariantCulture);
    }

    public string this[Key key] => names[(int)key];

    /// <summary>Sets the characters that the keys from <see cref="Key.A"/> to <see cref="Key.Z"/> write.</summary>
    public void Follow(ReadOnlySpan<char> signs)
    {
        var latin = 0;
        foreach (var sign in signs)
            latin += char.IsAsciiLetter(sign) ? 1 : 0;
        for (var i = 0; i < Letters; i++)   // keyboards for other scripts also have Latin letters, placed as on a US keyboard
            names[(int)Key.A + i] = (latin > Letters / 2 ? char.ToUpperInvariant(signs[i]) : (char)('A' + i)).ToString();
    }
}
