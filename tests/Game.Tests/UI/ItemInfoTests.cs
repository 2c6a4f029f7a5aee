using Game.Tests.Data;
using Game.UI.Items;

namespace Game.Tests.UI;

/// <summary>Checks that a tap on an item describes it, wherever it is shown.</summary>
public sealed class ItemInfoTests
{
    private const int Gun = 2102;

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

        cell.SetUp(ItemIds.Cash, 5, 20, able: true);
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

    [TestCase(2101, false, true, false)]
    [TestCase(2102, false, false, false)]
    [TestCase(2203, true, false, true, Description = "and new to him")]
    [TestCase(3001, false, false, false, Description = "nobody has to choose between a gun and something to throw")]
    public void What_lies_on_the_floor_tells_whether_it_beats_the_gun_in_hand(int weapon, bool isBetter, bool isWorse, bool isNew)
    {
        using var folder = new TemporaryFolder();
        using var player = new SavedPlayer(folder.Path);
        player.Login();
        player.Items.AddItem(Gun, 1);
        player.Items.AddItem(2101, 1);
        player.DataBase.GetDungeon().GetHero().GetFixedWeapon().SetId(Gun);
        var info = player.Game.Runtime.Layouts.Build<UIWeaponInfo>();
        player.Game.Runtime.Scenes.Persistent.Add(info.Entity);
        info.SetUp(weapon);
        Assert.That((info.upItem.ActiveSelf, info.downItem.ActiveSelf, info.newItem.ActiveSelf), Is.EqualTo((isBetter, isWorse, isNew)));
    }

    [TestCase(-1, -1, "∞")]
    [TestCase(-1, 30, "∞/30")]
    [TestCase(12, -1, "12/∞")]
    public void Some_guns_never_run_dry(int magazine, int reserve, string expected)
    {
        using var game = new TestGame();
        var info = game.Runtime.Layouts.Build<UIWeaponInfo>();
        game.Runtime.Scenes.Persistent.Add(info.Entity);
        info.SetAmmo(magazine, reserve);
        Assert.That(info.ammoText.Content, Is.EqualTo(expected));
    }

    private sealed class GunDetails : UIPopup, IItemDetails
    {
        public int Shown { get; set; }

        public bool Tells(ItemType type) => type == ItemType.FixedWeapon;

        public void OpenFor(ItemDataWrapper thing) => Shown = thing.GetId();
    }

    private sealed class Shelf : UIPage, IItemClicked
    {
        public int Clicks { get; private set; }

        public void ItemClicked() => Clicks++;
    }
}
