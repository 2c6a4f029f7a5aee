using Game.UI.Common;

namespace Game.UI.Lobby.Tabs;

/// <summary>A field of research in the laboratory, which is closed in this version.</summary>
public sealed class UILaboratoryTab : UITab
{
    public required Entity redDot;

    public LaboratoryType LaboratoryType => (LaboratoryType)id;
}
