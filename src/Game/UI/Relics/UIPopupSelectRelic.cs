using Engine.UI;

namespace Game.UI.Relics;

/// <summary>The relics that a hero could still wear.</summary>
[InLobby]
public sealed class UIPopupSelectRelic : UIPopup
{
    public required UIRelic relicPrefab;
    public required GridLayout root;

    private readonly List<UIRelic> cards = [];

    protected override void Init()
    {
        base.Init();
        relicPrefab.Close();
    }

    public void SetUp(int heroId)
    {
        var lobby = DataBase.Current.GetLobby();
        var hero = lobby.GetHeroDatas().GetHero(heroId);
        var relics = lobby.GetInventory().GetRelicItems().Where(relic => !hero.IsRelicEquipped(relic.GetId())).ToList();
        while (cards.Count < relics.Count)
            cards.Add(relicPrefab.Entity.Copy(root.Entity).Get<UIRelic>()!);
        for (var i = 0; i < cards.Count; i++)
        {
            cards[i].Entity.SetActive(i < relics.Count);
            if (i < relics.Count)
                cards[i].SetUp(relics[i].GetId());
        }
        if (relics.Count > 0)
            return;
        this.GetUIManager()?.ShowToast(RowText.GetText("NotEnoughRelics"));
        Close();
    }
}
