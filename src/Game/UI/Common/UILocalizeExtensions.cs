using Engine.UI;

namespace Game.UI.Common;

public static class UILocalizeExtensions
{
    /// <summary>Shows the text of a key, now and after each change of the language. Returns what it shows now.</summary>
    public static string SetLocalizedText(this Text text, string key)
    {
        text.LabelKey = key;
        return text.Content;
    }
}
