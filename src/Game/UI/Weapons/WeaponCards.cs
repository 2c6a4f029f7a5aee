using Engine.UI;

namespace Game.UI.Weapons;

/// <summary>The cards of a collection, made from one pattern and used again by the next tab.</summary>
internal sealed class WeaponCards(UIWeapon pattern, Action<int> onClick)
{
    private readonly List<UIWeapon> cards = [];
    private int shownCount;

    public void Clear()
    {
        foreach (var card in cards)
            card.Close();
        shownCount = 0;
    }

    public void Show(IEnumerable<RowWeaponNew> rows, LayoutGroup shelf)
    {
        foreach (var row in rows)
        {
            if (shownCount == cards.Count)
                AddCard(shelf);
            var card = cards[shownCount++];
            if (card.Entity.Parent != shelf.Entity)
                card.Entity.SetParent(shelf.Entity, keepWorldPlace: false);
            card.Open();
            card.SetUp(row.Id, mustHas: false);
        }
    }

    private void AddCard(LayoutGroup shelf)
    {
        var card = pattern.Entity.Copy(shelf.Entity).Get<UIWeapon>()!;
        card.OnClick += onClick;
        cards.Add(card);
    }
}
