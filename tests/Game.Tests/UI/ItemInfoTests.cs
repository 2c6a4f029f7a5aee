using Game.Tests.Data;
using Game.UI.Items;

namespace Game.Tests.UI;

/// <summary>A tap on a thing, wherever it is shown, tells about it.</summary>
public sealed class ItemInfoTests
{
    private const int Gun = 2102;
    private const int Gems = 9901;

    [Test]
    public void A_thing_opens_the_popup_of_its_kind_or_else_a_few_words()
    {
        using var folder = new TemporaryFolder();
        using var player = new SavedPlayer(folder.Path);
        var game = player.Game;
        var bubble = game.PlaceView<UIItemBubble>();
        var guns = game.PlaceView(new GunDetails());
        var shelf = game.PlaceView(new Shelf());
        var cell = game.Runtime.Layouts.Build<UIItem>();
        cell.Entity.SetParent(shelf.Entity);

        cell.SetUp(Gun, 1, 1, able: true);
        cell.OnClick();
        Assert.That((guns.Shown, shelf.Clicks, bubble.Entity.ActiveSelf), Is.EqualTo((Gun, 1, false)));

        cell.SetUp(Gems, 5, 20, able: true);
        Assert.That((cell.levelText.Entity.ActiveSelf, cell.amountText.Content), Is.EqualTo((false, "20")));
        cell.OnClick();
        Assert.That((guns.Shown, shelf.Clicks, bubble.Entity.ActiveSelf), Is.EqualTo((Gun, 1, true)));
        bubble.Close();
        shelf.Open();
        game.Tap(cell);
        Assert.That(bubble.Entity.ActiveSelf, "however short the tap is");
        guns.Shown = 0;
        cell.SetUp(Gun, 1, 1, able: true);
        cell.OnClick();
        Assert.That(guns.Shown, Is.Zero, "one thing at a time");
    }

    private sealed class GunDetails : UIPopup, IItemDetails
    {
        public int Shown { get; set; }

        public bool Tells(ItemType type) => type == ItemType.FixedWeapon;

        public void OpenFor(int itemId) => Shown = itemId;
    }

    private sealed class Shelf : UIPage, IItemClicked
    {
        public int Clicks { get; private set; }

        public void ItemClicked() => Clicks++;
    }
}
