using Game.UI.Common;

namespace Game.UI.Lobby.Tabs;

/// <summary>A tab for one field of research in the laboratory. The laboratory is closed in this version.</summary>
public sealed class UILaboratoryTab : UITab
{
    public required Entity redDot;

    public LaboratoryType LaboratoryType => (LaboratoryType)id;
}
