using Engine.Drawing;

namespace Game.Tables.Texts;

/// <summary>Which letters each language is written with. All texts share them, so there is one choice for the whole screen.</summary>
public sealed class Fonts : SettingsAsset<Fonts>
{
    public List<Element> Elements = [];

    /// <summary>A language without an element of its own takes that of <see cref="Language.US"/>.</summary>
    public Element? FindElement(Language language) =>
        Elements.Find(element => element.Language == language) ?? Elements.Find(element => element.Language == Language.US);

    /// <summary>The font of the current language; null when none is known.</summary>
    public static Font? GetFont() =>
        Current.FindElement(RowText.GetLanguage()) is { } element ? Runtime.Current.Fonts.Find(element.Font) : null;

    /// <summary>Makes the font of the current language that of all texts.</summary>
    public static void ApplyFont()
    {
        if (GetFont() is { } font)
            Runtime.Current.Fonts.Language = font.Language;
    }

    public sealed class Element
    {
        public Language Language;
        public string Font = "";   // how the engine calls its letters, such as "ja"
    }
}
