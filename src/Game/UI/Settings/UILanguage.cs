namespace Game.UI.Settings;

/// <summary>Stands for one language, as a flag or a name.</summary>
public sealed class UILanguage : UIObject
{
    public Language language;

    public Language Language => language;
}
