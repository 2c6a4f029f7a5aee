using System.Globalization;
using Game.Tests.Data;
using Game.UI.Battle;
using Game.UI.Battle.Weapons;
using Game.UI.Items;
using Game.UI.Lobby.Entry;
using Game.UI.Rooms;
using Game.UI.Settings;
using Game.UI.Widgets;

namespace Game.Tests.UI;

/// <summary>Tests small parts that many views share.</summary>
public sealed class WidgetTests : NewPlayerTests
{
    [TestCase(ItemIds.Cash, 0, 0, "CostFree", true, Description = "for nothing")]
    [TestCase(ItemIds.Cash, 20, 20, "20", true)]
    [TestCase(ItemIds.Cash, 19, 20, "20", false)]
    [TestCase(ItemIds.HeroCard, 3, 5, "<color=red>3</color>/5", false)]
    [TestCase(ItemIds.HeroCard, 5, 5, "5/5", true)]
    [TestCase(ItemIds.ActionPoint, 0, 999, "999", true, Description = "its owner sees to it himself")]
    public void A_cost_can_be_paid_or_not(int item, int owned, int cost, string text, bool isAble)
    {
        Inventory.RemoveItem(item, Inventory.GetAmount(item));
        if (owned > 0)
            Inventory.AddItem(item, owned);
        var button = Game.Runtime.Layouts.Build<UICostButton>();
        button.Entity.SetParent(Game.Place(new Engine.UI.Canvas()).Entity, keepWorldPlace: false);
        var (paid, refused) = (0, 0);
        button.OnClick += () => paid++;
        button.OnLowCost += () => refused++;
        button.SetUp(item, cost, disable: false);
        Game.Step();
        Assert.That(button.costText.Content, Is.EqualTo(text == "CostFree" ? RowText.GetText(text) : text));
        Assert.That(button.button.LooksDisabled, Is.EqualTo(!isAble));
        Game.Tap(button.button);
        Assert.That((paid, refused), Is.EqualTo(isAble ? (1, 0) : (0, 1)));
    }

    [Test]
    public void The_switch_for_the_full_screen_moves_the_window_and_follows_it()
    {
        var row = Game.Runtime.Layouts.Build<UIFullScreen>();
        row.Entity.SetParent(Game.Place(new Engine.UI.Canvas()).Entity, keepWorldPlace: false);
        Game.Step();
        Game.Tap(row.toggle);
        var isFull = Game.Runtime.Screen.IsFullScreen;
        Game.Runtime.Screen.IsFullScreen = false;   // the player has pressed F11
        Game.Step();
        Assert.That((isFull, row.toggle.IsOn), Is.EqualTo((true, false)));
    }

    [Test]
    public void Cells_stand_in_the_order_in_which_they_come_whatever_list_they_were_in()
    {
        var canvas = Game.Place(new Engine.UI.Canvas()).Entity;
        var (one, other) = (new Entity("One", canvas), new Entity("Other", canvas));
        var pattern = Game.Runtime.Layouts.Build<UIItem>();
        pattern.Entity.SetParent(canvas, keepWorldPlace: false);
        var cells = new Cells<UIItem>(pattern);
        foreach (var lists in new Entity[][] { [one, other, one], [other, one, one], [one, one] })
        {
            cells.Clear();
            foreach (var list in lists)
                cells.Add(list);
            Assert.That(one.Children.Where(cell => cell.ActiveSelf), Is.EqualTo(cells.Select(cell => cell.Entity).Where(cell => cell.Parent == one)));
        }
    }

    // The dungeon recommends a power of 1000.
    [TestCase(50, 0, Description = "hopeless")]
    [TestCase(300, 0.2f)]
    [TestCase(500, 0.3f)]
    [TestCase(700, 0.4f)]
    [TestCase(900, 0.6f)]
    [TestCase(1200, 0.8f)]
    [TestCase(5000, 1, Description = "far beyond the scale")]
    public void The_player_stands_higher_on_the_scale_the_easier_it_will_be(int rate, float place)
    {
        var row = new RowDungeonCombat
        {
            Id = 1,
            RecommendCombat = 1000,
            DiffHighCap = 900,
            DiffVeryHard = 700,
            DiffHard = 300,
            DiffEasy = 100,
            DiffVeryEasy = -200,
            DiffLowCap = -1000,
        };
        Assert.That(UIPopupCombatRateDungeon.FindPlace(row, rate), Is.EqualTo(place).Within(0.001));
    }

    [Test]
    public void A_reload_that_begins_anew_ends_by_its_own_time()
    {
        var magazine = Game.PlaceView<UIFixedWeaponMagazine>();
        magazine.Open();
        magazine.StartReload(0.5f);
        magazine.StartReload(1);
        Game.Step(0.7);
        Assert.That(magazine.IsReady(), Is.False);
        magazine.StopReload();
        Assert.That(magazine.IsReady());
    }

    [Test]
    public void A_second_label_is_shown_as_long_as_the_first()
    {
        var label = Game.PlaceView<UIDungeonOnboarding>().unlock;
        label.Entity.Parent!.SetActive(true);
        label.SetUp("First");
        Game.Step(1.5);
        label.SetUp("Second");
        Game.Step(1);
        Assert.That((label.Entity.ActiveSelf, label.msg.Content), Is.EqualTo((true, "Second")));
        Game.Step(1.1);
        Assert.That(label.Entity.ActiveSelf, Is.False);
    }

    [TestCase(0, 0)]
    [TestCase(10, 1)]
    public void Only_what_is_new_to_the_player_darkens_the_room(int name, float shade)
    {
        var onboarding = Game.PlaceView<UIDungeonOnboarding>();
        var control = Game.Place(new Engine.UI.Element(), Game.Place(new Engine.UI.Canvas()).Entity).Entity;
        foreach (var _ in Enumerable.Range(0, 2))
        {
            var reveal = onboarding.Focus(control, 2, name);
            Game.Step(0.5);
            Assert.That((onboarding.Entity.ActiveSelf, onboarding.shade.Opacity), Is.EqualTo((true, shade)));
            Game.Run(reveal);
        }
    }

    [Test]
    public void A_control_that_is_introduced_twice_finds_back_to_its_place()
    {
        var onboarding = Game.PlaceView<UIDungeonOnboarding>();
        var home = Game.Place(new Engine.UI.Canvas()).Entity;
        var controls = Enumerable.Range(0, 3).Select(_ => Game.Place(new Engine.UI.Element(), home).Entity).ToArray();
        controls[1].Transform.LocalPosition = new(200, 100, 0);
        var first = onboarding.Focus(controls[1], 2, 0);
        Game.Step(0.5);
        Game.Run(onboarding.Focus(controls[1], 2, 0));
        Game.Run(first);
        Assert.That((controls[1].Parent, controls[1].SiblingIndex), Is.EqualTo((home, 1)));
        Assert.That(System.Numerics.Vector3.Distance(controls[1].Transform.LocalPosition, new(200, 100, 0)), Is.LessThan(0.01f));
        Assert.That(onboarding.Entity.ActiveSelf, Is.False);
    }

    [TestCase(42.53f, 42.5f, false)]
    [TestCase(9.9f, 9.9f, true)]
    [TestCase(-1, 0, true)]
    public void The_clock_of_a_room_warns_below_ten_seconds(float seconds, float shown, bool warns)
    {
        var timer = Game.PlaceView<UITimer>();
        timer.Open();
        timer.SetTime(seconds, 60);
        Assert.That((timer.timer.Content, timer.warning.ActiveSelf), Is.EqualTo((shown.ToString("0.0", CultureInfo.CurrentCulture), warns)));
    }
}
