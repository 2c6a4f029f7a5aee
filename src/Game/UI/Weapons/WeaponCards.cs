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
                cards.Add(pattern.Entity.Copy(shelf.Entity).Get<UIWeapon>()!);
            var card = cards[shownCount++];
            if (card.Entity.Parent != shelf.Entity)
                card.Entity.SetParent(shelf.Entity, keepWorldPlace: false);
            SetUp(card, row.Id);
        }
    }

    public void SetUp(UIWeapon card, int itemId)
    {
        card.Open();
        card.SetUp(itemId, mustHas: false);
        card.OnClick = onClick;
    }
}
