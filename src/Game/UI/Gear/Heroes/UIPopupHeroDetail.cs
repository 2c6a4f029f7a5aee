/*
 * Hands the selected hero's id to three panels whenever it opens or is refreshed. UIPanelHeroStar
 * calls Refresh when the upgrade result closes, so that the new star shows without opening the
 * popup again.
 */
using Game.UI.Gear.Stats;

namespace Game.UI.Gear.Heroes;

/// <summary>The selected hero, with primary stats and the talents that stars bring.</summary>
[InLobby]
public sealed class UIPopupHeroDetail : UIPopup
{
    public required UIPanelHero panelHero;
    public required UIPanelHeroPrimary panelHeroPrimary;
    public required UIPanelHeroStar panelHeroStar;

    protected override void OnOpen()
    {
        base.OnOpen();
        SetUp();
    }

    public void SetUp()
    {
        var hero = DataBase.Current.SelectedHero;
        panelHero.SetUp(hero);
        panelHeroPrimary.SetUp(hero);
        panelHeroStar.SetUp(hero);
    }

    public void Refresh() => SetUp();
}
