using Game.UI.Gear.Panels;

namespace Game.UI.Gear.Heroes;

/// <summary>Tells about a hero, wherever it is met.</summary>
public sealed class UIPopupHero : UIPopup
{
    public required UIItemPanelHero itemPanel;

    public void SetUpByUid(long uid)
    {
        itemPanel.SetUpByUid(uid);
        itemPanel.Refresh();
    }

    public void SetUpById(int heroId)
    {
        itemPanel.SetUpById(heroId);
        itemPanel.Refresh();
    }
}
