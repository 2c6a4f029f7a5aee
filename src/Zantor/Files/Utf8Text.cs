using System.Text;
using System.Text.Unicode;

namespace Zantor.Files;

/// <summary>
/// Decodes UTF-8 in the way in which the keys of existing files were made. It differs from <see cref="Encoding.UTF8"/> in the number of
/// replacement characters for invalid bytes: a lead byte followed by a byte that is invalid only after this lead (E0 80, ED A0, F0 80, F4
/// 90) gives one, not two.
/// </summary>
internal static class Utf8Text
{
    public static string Decode(ReadOnlySpan<byte> bytes)
    {
        if (Utf8.IsValid(bytes))
            return Encoding.UTF8.GetString(bytes);
        var text = new StringBuilder(bytes.Length);
        while (!bytes.IsEmpty)
        {
            var length = TakeGroup(bytes, out var isWhole);
            text.Append(isWhole ? Encoding.UTF8.GetString(bytes[..length]) : "\uFFFD");
            bytes = bytes[length..];
        }
        return text.ToString();
    }

    private static int TakeGroup(ReadOnlySpan<byte> bytes, out bool isWhole)
    {
        var lead = bytes[0];
        var wanted = lead switch
        {
            < 0x80 => 1,
            >= 0xC2 and <= 0xDF => 2,
            >= 0xE0 and <= 0xEF => 3,
            >= 0xF0 and <= 0xF4 => 4,
            _ => 0,
        };
        isWhole = false;
        for (var taken = 1; taken < wanted; taken++)
        {
            if (taken == bytes.Length || bytes[taken] is < 0x80 or > 0xBF)
                return taken;
            if (taken == 1 && !CanFollow(lead, bytes[1]))
                return 2;
        }
        isWhole = wanted > 0;
        return Math.Max(wanted, 1);
    }

    private static bool CanFollow(byte lead, byte second) => lead switch
    {
        0xE0 => second >= 0xA0,
        0xED => second <= 0x9F,
        0xF0 => second >= 0x90,
        0xF4 => second <= 0x8F,
        _ => true,
    };
}
