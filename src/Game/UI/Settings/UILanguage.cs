namespace Game.UI.Settings;

/// <summary>Shows a language by its flag or its name.</summary>
public sealed class UILanguage : UIObject
{
    public Language language;

    public Language Language => language;
}
