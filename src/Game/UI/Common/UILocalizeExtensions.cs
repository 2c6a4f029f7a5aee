using Engine.UI;

namespace Game.UI.Common;

public static class UILocalizeExtensions
{
    /// <summary>Shows the text of a key, also after each change of the language. Returns the text.</summary>
    public static string SetLocalizedText(this Text text, string key)
    {
        text.LabelKey = key;
        return text.Content;
    }
}
