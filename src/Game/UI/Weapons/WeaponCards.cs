using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Weapons;

/// <summary>The cards that show a collection of guns. When the player changes the tab, the same cards are filled with other guns.</summary>
internal sealed class WeaponCards(UIWeapon pattern, Action<int> onClick)
{
    private readonly Cells<UIWeapon> cards = new(pattern, card => card.OnClick += onClick);

    public void Clear() => cards.Clear();

    public void Show(IEnumerable<RowWeaponNew> rows, LayoutGroup shelf)
    {
        foreach (var row in rows)
            cards.Add(shelf.Entity).SetUp(row.Id, mustHas: false);
    }
}
