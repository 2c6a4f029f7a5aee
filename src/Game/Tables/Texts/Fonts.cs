using Engine.Drawing;

namespace Game.Tables.Texts;

/// <summary>The font of each language. All texts on the screen share the font of the current language.</summary>
public sealed class Fonts : SettingsAsset<Fonts>
{
    public List<Element> Elements = [];

    /// <summary>The font of a language. Languages without a font of their own use that of <see cref="Language.US"/>.</summary>
    public Element? FindElement(Language language) =>
        Elements.Find(element => element.Language == language) ?? Elements.Find(element => element.Language == Language.US);

    /// <summary>The font of the current language; null if the engine does not know it.</summary>
    public static Font? GetFont() =>
        Current.FindElement(RowText.GetLanguage()) is { } element ? Runtime.Current.Fonts.Find(element.Font) : null;

    /// <summary>Gives all texts the font of the current language.</summary>
    public static void ApplyFont()
    {
        if (GetFont() is { } font)
            Runtime.Current.Fonts.Language = font.Language;
    }

    public sealed class Element
    {
        public Language Language;
        public string Font = "";   // the engine's name for the font, such as "ja"
    }
}
