using SkiaSharp;

namespace Engine.Drawing.Texts;

/// <summary>Finds the font file for a character: first from the family that the art was made with, then among the fonts of the system.</summary>
/// <param name="ownFolder">with the fonts that published builds bring along, so that texts look the same everywhere</param>
internal sealed class FontFinder(string ownFolder)
{
    // The fonts to try for each language. Noto Sans CJK covers all these scripts in one design; the others come with Windows and macOS.
    private static readonly Dictionary<string, string[]> families = new()
    {
        ["ko"] = ["Noto Sans CJK KR", "Malgun Gothic", "Apple SD Gothic Neo"],
        ["ja"] = ["Noto Sans CJK JP", "Yu Gothic", "Hiragino Sans"],
        ["zh-Hans"] = ["Noto Sans CJK SC", "Microsoft YaHei", "PingFang SC"],
        ["zh-Hant"] = ["Noto Sans CJK TC", "Microsoft JhengHei", "PingFang TC"],
    };

    private static readonly string[] otherFamilies = ["Noto Sans CJK SC", "Segoe UI", "Helvetica Neue", "Noto Sans", "DejaVu Sans"];

    private readonly string[] ownFiles = Directory.Exists(ownFolder) ? Directory.GetFiles(ownFolder) : [];
    private readonly Dictionary<(string Family, bool IsBold), FontFace?> faces = [];
    private readonly Dictionary<(string Language, bool IsBold, int Character), FontFace?> found = [];
    private readonly HashSet<string> reportedScripts = [];

    public FontFace? Find(Font font, int character)
    {
        var key = (font.Language, font.IsBold, character);
        if (!found.TryGetValue(key, out var face))
            found.Add(key, face = Search(font, character));
        return face;
    }

    private FontFace? Search(Font font, int character)
    {
        foreach (var family in families.GetValueOrDefault(font.Language, []).Concat(otherFamilies))
        {
            if (Open(family, font.IsBold) is { } face && face.Has(character))
                return face;
        }
        var style = font.IsBold ? SKFontStyle.Bold : SKFontStyle.Normal;
        if (SKFontManager.Default.MatchCharacter(null, style, [font.Language], character) is { } typeface)
            return Open(typeface.FamilyName, font.IsBold) is { } known && known.Has(character) ? known : new FontFace(typeface);
        if (character > ' ' && reportedScripts.Add(ScriptOf(character)))
        {
            Log.Error($"No font on this machine has {ScriptOf(character)} letters (first missed: U+{character:X4}). "
                + "Install one that has, for example the package fonts-noto-cjk on Debian");
        }
        return Open(otherFamilies[0], font.IsBold);   // no font has the letter; this one shows an empty box in its place
    }

    private FontFace? Open(string family, bool isBold)
    {
        if (faces.TryGetValue((family, isBold), out var face))
            return face;
        var typeface = ownFiles.SelectMany(ReadFaces).FirstOrDefault(own => own.FamilyName == family && own.IsBold == isBold)
            ?? SKFontManager.Default.MatchFamily(family, isBold ? SKFontStyle.Bold : SKFontStyle.Normal);
        // Some systems return a substitute when the family is missing.
        if (typeface != null && typeface.FamilyName.StartsWith(family[..Math.Min(family.Length, 8)], StringComparison.OrdinalIgnoreCase))
            face = new FontFace(typeface);
        return faces[(family, isBold)] = face;
    }

    // One file can hold the fonts of several languages.
    private static IEnumerable<SKTypeface> ReadFaces(string file)
    {
        for (var i = 0; SKTypeface.FromFile(file, i) is { } face; i++)
            yield return face;
    }

    private static string ScriptOf(int character) => character switch
    {
        >= 0x400 and < 0x530 => "Cyrillic",
        >= 0x1100 and < 0x1200 or >= 0xac00 and < 0xd7b0 => "Korean",
        >= 0x3040 and < 0x3100 => "Japanese",
        >= 0x2e80 and < 0xa000 => "Chinese",
        < 0x250 => "Latin",
        _ => "these",
    };
}
