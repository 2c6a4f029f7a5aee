using Game.UI.Common;

namespace Game.UI.Lobby.Tabs;

/// <summary>A field of research. The laboratory itself is closed.</summary>
public sealed class UILaboratoryTab : UITab
{
    public required Entity redDot;

    public LaboratoryType LaboratoryType => (LaboratoryType)id;
}
