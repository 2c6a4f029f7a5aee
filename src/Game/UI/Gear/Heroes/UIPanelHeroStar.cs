/*
 * SetUp fills the ability lines and the price for one hero, and remembers him for the upgrade
 * button. A successful upgrade opens the result window; the refresh and the highlight of the new
 * ability wait until that window closes.
 */
using Engine.UI;
using Game.Play;
using Game.UI.Widgets;

namespace Game.UI.Gear.Heroes;

/// <summary>The talents that stars give to a hero, and the price of the next star.</summary>
public sealed class UIPanelHeroStar : UIObject
{
    public List<UIAbility> listAbility = [];
    public required UICostButton2 upgradeHeroButton;
    public required Entity upgradeRedDot;
    public required Button btnInfo;

    private int hero;

    private static DataBase Data => DataBase.Current;

    protected override void Init()
    {
        upgradeHeroButton.OnClick += OnClickUpgrade;
        Entity.Add(new ItemWatch(_ => upgradeRedDot.SetActive(Entity.ActiveInHierarchy && CanStarUp())));
        btnInfo.Clicked += OnClickInfo;
    }

    public void SetUp(int heroId)
    {
        hero = heroId;
        var owner = Data.GetLobby().GetHeroDatas().GetHero(heroId);
        for (var i = 0; i < listAbility.Count; i++)
            listAbility[i].SetUp(heroId, i + 1, isLock: i >= owner.GetStar());
        var cost = owner.FindNextStar();
        // The button is closed for a hero the player does not own, and when there is no valid next
        // star.
        if (Data.GetLobby().GetInventory().GetAmount(heroId) > 0 && cost.IsValid())
        {
            upgradeHeroButton.Open();
            upgradeHeroButton.SetUp(cost.CostItemId1, cost.Cost1, cost.CostItemId2, cost.Cost2);
        }
        else
        {
            upgradeHeroButton.Close();
        }
        upgradeRedDot.SetActive(CanStarUp());
    }

    /// <summary>
    /// Judges the selected hero, whatever id SetUp was given; UIPopupHeroDetail passes that same
    /// hero.
    /// </summary>
    public static bool CanStarUp() => Data.GetLobby().GetHeroDatas().GetSelected().CanStarUp();

    private void OnClickInfo() => this.GetUIManager().FindPopup<UIPopupHeroUpgradeInfo>()?.Open();

    private void OnClickUpgrade()
    {
        if (this.GetMode<LobbyMode>()?.UpgradeHero(hero) != true || this.GetUIManager().FindObject<UIUpgradeHeroResult>() is not { } result)
            return;
        Data.GetTutorial().Complete(Lesson.HeroStar);   // whoever finds the way himself needs no lesson about it
        result.onClose += OnUpgradeResultClosed;
        result.Open();
    }

    private void OnUpgradeResultClosed()
    {
        // Must come before the highlight, because it sets up the ability lines again, which
        // switches their effects off.
        this.GetUIManager().FindPopup<UIPopupHeroDetail>()?.Refresh();
        var star = Data.GetLobby().GetHeroDatas().GetHero(hero).GetStar();
        listAbility.Find(ability => ability.StarCount == star)?.RestartAnimation();
    }
}
