/*
 * Shows the selected hero with the stars he has on opening, so the upgrade must be done before.
 */
using Game.UI.Widgets;

namespace Game.UI.Gear.Heroes;

[InLobby]
public sealed class UIUpgradeHeroResult : UIStarResult
{
    public required UIHeroPicture hero;

    protected override void OnOpen()
    {
        base.OnOpen();
        var heroId = DataBase.Current.SelectedHero;
        hero.Show(heroId);
        ShowStars(DataBase.Current.GetLobby().GetHeroDatas().GetHero(heroId).GetStar());
    }
}
