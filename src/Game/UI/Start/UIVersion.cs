using Engine.UI;

namespace Game.UI.Start;

/// <summary>Shows the versions of the game and of its save.</summary>
public sealed class UIVersion : UIObject
{
    public required Text _version;

    protected override void Init() => _version.Content = $"v{Runtime.Current.Application.Version}.{UserData.CurrentVersion}(a)";
}
