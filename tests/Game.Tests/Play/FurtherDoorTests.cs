using Engine.UI;
using Game.UI.Lobby.Dungeons;
using Game.UI.Lobby.World;
using Game.UI.Relics;
using Game.UI.Settings;
using Game.UI.Widgets;

namespace Game.Tests.Play;

/// <summary>Tests views of the lobby to which no button leads yet.</summary>
public sealed class FurtherDoorTests : LobbyTest
{
    [Test]
    public void The_hero_flies_only_where_the_player_has_been_let()
    {
        var goal = 0;
        var popup = Game.Views.FindPopup<UIPopupWorldMove>()!;
        var way = popup.worldMapMove;
        popup.OnMove += dungeonId => goal = dungeonId;
        popup.Open();
        popup.SetUp(2);
        Assert.That((way.moveButtons.ActiveSelf, way.noMoveButtons.ActiveSelf, popup.dungeonAchievement.recordSec.Content), Is.EqualTo((false, true, "???")));
        way.btnMove.Click();
        Assert.That((goal, popup.IsOpen()), Is.EqualTo((0, true)));

        Data.GetRecord().SetRecord(RecordType.TopDungeon, 1);
        popup.SetUp(2);
        Game.Step(0.5);
        Game.Tap(way.btnMove);
        Assert.That((goal, popup.IsOpen()), Is.EqualTo((2, false)));
    }

    [TestCase(0, 1, 0, false, Description = "a new player is where he can go on")]
    [TestCase(4, 2, 5, false)]
    [TestCase(4, 5, 0, false)]
    [TestCase(30, 2, 0, false, Description = "all are cleared, and this one lacks stars")]
    [TestCase(30, 2, 1, true, Description = "the first one lacks stars")]
    public void The_way_to_the_next_dungeon_is_offered_to_whoever_is_elsewhere(int topDungeon, int currentDungeon, int expected, bool hasStars)
    {
        if (hasStars)
            Data.GetWorldMap().BookRun(currentDungeon, playSec: 1, isFirstTry: true);
        Data.GetRecord().SetRecord(RecordType.TopDungeon, topDungeon);
        Data.GetRecord().SetRecord(RecordType.CurrentDungeon, currentDungeon);
        var button = Game.Views.FindPage<UIPageLobbyWorld>()!.moveTopDungeonButton;
        button.SetUp();
        Assert.That(button.Entity.ActiveSelf ? UIMoveTopDungeonButton.GetTarget() : 0, Is.EqualTo(expected));
    }

    [Test]
    public void Whoever_chooses_another_language_reads_it_at_once()
    {
        const int Much = 12_345;
        Lobby.AddItem(ItemIds.Cash, Much);
        var gems = Game.Views.FindViews<UICurrency>().First(one => one.Id == ItemIds.Cash);
        var settings = Game.Views.FindPopup<UIPopupSetting>()!;
        settings.Open();
        settings.btnLanguage.OnClick();
        var title = settings.Entity.GetAllInChildren<Text>(includeInactive: true).First(text => text.LabelKey != null);
        var languages = Game.Views.FindPopup<UIPopupLanguageSetting>()!.Entity.GetAllInChildren<UIToggleLanguage>(includeInactive: true);
        foreach (var language in Enum.GetValues<Language>().Reverse())
        {
            languages.Single(toggle => toggle.language == language).toggle.IsOn = true;
            Assert.That((title.Content, RowText.GetLanguage()), Is.EqualTo((RowText.GetText(title.LabelKey!), language)));
            Assert.That(gems.amount.Content, Is.EqualTo(NumberFormat.FormatShort(Much)), "some write a comma for the point");
            Assert.That(settings.btnLanguage.list.Single(marker => marker.Entity.ActiveSelf).Language, Is.EqualTo(language));
        }
    }

    [Test]
    public void Of_several_dungeons_only_one_speaks()
    {
        Data.GetTutorial().Complete(Lesson.DungeonList);
        var popup = Game.Views.FindPopup<UIPopupSelectDungeon>()!;
        popup.Open();
        Game.Step(0.5);
        var buttons = new List<UIDungeonButton>();
        popup.Entity.GetAllInChildren(buttons);
        foreach (var spoken in buttons.Take(2))
        {
            Game.Tap(spoken.infoButton);
            Assert.That(buttons.Select(button => button.info.Entity.ActiveSelf), Is.EqualTo(buttons.Select(button => button == spoken)));
        }
    }

    [Test]
    public void A_gun_calls_as_soon_as_it_can_have_its_next_level()
    {
        var gun = Data.Tables.GetRows<RowWeaponNew>().First(row => row.Category == WeaponCategory.Fixed && row.MaxLevel > 1).Id;
        var next = Data.Tables.FindLevelUp(LevelUpType.Weapon, Data.Tables.FindItem(gun).ItemGrade, 1);
        foreach (var other in Items.GetFixedWeaponItems().ToList())
            Items.RemoveItem(other.GetId(), other.GetAmount());
        Lobby.AddItem(gun, next.Amount - 1);
        Assert.That(UIRedDot.Weapon(), Is.False);
        Lobby.AddItem(gun, 1);
        Assert.That(UIRedDot.Weapon());
    }

    [Test]
    public void Relics_that_a_hero_wears_already_are_not_offered_to_him()
    {
        var hero = Data.GetLobby().GetHeroDatas().GetSelected();
        var popup = Game.Views.FindPopup<UIPopupSelectRelic>()!;
        foreach (var relic in new[] { 6001, 6002 })
            Lobby.AddItem(relic, 1);
        foreach (var (worn, offered) in new[] { (0, new[] { 6001, 6002 }), (6001, [6002]), (6002, []) })
        {
            if (worn > 0)
                hero.GetRelicSlot(worn - 6001).Equip(worn);
            popup.Open();
            popup.SetUp(hero.GetId());
            Assert.That(popup.root.Entity.Children.Where(card => card.ActiveInHierarchy).Select(card => card.Get<UIRelic>()!.ItemId), Is.EqualTo(offered));
            Assert.That(popup.IsOpen(), Is.EqualTo(offered.Length > 0));
        }
    }
}
