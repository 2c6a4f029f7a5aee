using Engine.UI;

namespace Game.UI.Common;

public static class UILocalizeExtensions
{
    /// <summary>Shows the text that belongs to a key, and updates it when the language changes. Returns the text.</summary>
    public static string SetLocalizedText(this Text text, string key)
    {
        text.LabelKey = key;
        return text.Content;
    }
}
