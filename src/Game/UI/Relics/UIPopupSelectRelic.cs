using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Relics;

/// <summary>The popup in which the player chooses a relic for a hero, among those that the hero does not wear yet.</summary>
[InLobby]
public sealed class UIPopupSelectRelic : UIPopup
{
    public required UIRelic relicPrefab;
    public required GridLayout root;

    private Cells<UIRelic> Cards => field ??= new(relicPrefab);

    protected override void Init()
    {
        base.Init();
        relicPrefab.Close();
    }

    public void SetUp(int heroId)
    {
        var lobby = DataBase.Current.GetLobby();
        var hero = lobby.GetHeroDatas().GetHero(heroId);
        Cards.Clear();
        foreach (var relic in lobby.GetInventory().GetRelicItems().Where(relic => !hero.IsRelicEquipped(relic.GetId())))
            Cards.Add(root.Entity).SetUp(relic.GetId());
        if (Cards.Count > 0)
            return;
        this.GetUIManager().ShowToast(RowText.GetText("NotEnoughRelics"));
        Close();
    }
}
