using System.Numerics;
using Engine.UI;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Play;
using Game.Stats;
using Game.Tests.Play;
using Game.UI.Lobby.Camp;
using Game.UI.Lobby.Camp.Fortune;
using Game.UI.Lobby.Camp.Ranks;
using Game.UI.Lobby.Camp.Training;
using Game.UI.Lobby.Entry;
using Game.UI.Lobby.Tabs;
using Game.UI.Pages;
using Game.UI.Weapons;

namespace Game.Tests.Places;

/// <summary>Tests the camp, where guns are trained and the camp itself grows.</summary>
public sealed class BaseCampTests : LobbyTest
{
    private static int Strength => Data.GetRecord().GetRecord(RecordType.CombatRate, 0);

    private static int Scrap => Items.GetAmount(ItemIds.Scrap);

    [Test]
    public void Training_lifts_all_guns_of_a_band_until_the_camp_is_too_small()
    {
        var rank = Data.GetOperationRank();
        var cost = Data.Tables.FindOperationRankWeapon(1, ItemGrade.A).Cost;
        Items.RemoveItem(ItemIds.Scrap, Scrap - cost);
        Assert.That(Lobby.TrainWeapon(WeaponSubCategory.Point, ItemGrade.S), Is.False, "he has none of that grade");
        Assert.That(Lobby.TrainWeapon(WeaponSubCategory.Point, ItemGrade.A));
        Assert.That((Scrap, rank.GetMaxWeaponLevel(WeaponSubCategory.Point, ItemGrade.A)), Is.EqualTo((0, 2)));
        Assert.That(Items.GetFixedWeaponItemsBy(WeaponSubCategory.Point, ItemGrade.C).Select(gun => gun.GetLevel()), Is.All.EqualTo(2));
        Assert.That(Lobby.TrainWeapon(WeaponSubCategory.Point, ItemGrade.A), Is.False, "nothing is left to pay with");

        Items.AddItem(ItemIds.Scrap, 100000);
        var popup = Game.Views.FindPopup<UIPopupTraining>()!;
        popup.tabs.First(tab => !UIPopupTraining.CanTrain(tab.Category)).Select();
        popup.Open();
        Assert.That(UIPopupTraining.CanTrain(popup.tabs.Single(tab => tab.IsOn).Category), "he finds at once who can learn");
        popup.Close();

        Game.Step(1);
        var (strength, result) = (Strength, Game.Views.FindObject<UITrainingWeaponResult>()!);
        result.SetUp(WeaponSubCategory.Point, ItemGrade.A);
        result.Open();
        var steps = 0;
        while (Lobby.TrainWeapon(WeaponSubCategory.Point, ItemGrade.A))
            steps++;
        Assert.That(steps + 2, Is.EqualTo(rank.WeaponLevelCap));
        Assert.That(UITrainingWeapon.CanTrain(WeaponSubCategory.Point, ItemGrade.A), Is.False);
        Game.Step(0.6);
        Assert.That(Strength, Is.EqualTo(strength), "he sees first what has made him stronger");
        result.Close();
        Game.Step(0.1);
        Assert.That(Strength, Is.GreaterThan(strength));
    }

    [Test]
    public void Whoever_trains_several_guns_in_a_row_waits_only_once()
    {
        var result = Game.Views.FindObject<UITrainingWeaponResult>()!;
        var (first, second) = (Train(), Train());
        Game.Step(10);
        Assert.That((second < first / 2, Train()), Is.EqualTo((true, first)));

        double Train()
        {
            var start = Game.Runtime.Clock.RealTime;
            result.SetUp(WeaponSubCategory.Point, ItemGrade.A);
            result.Open();
            Game.RunUntil(() => !result.IsBusy);
            return Math.Round(Game.Runtime.Clock.RealTime - start, 1);
        }
    }

    [Test]
    public void Each_quick_press_trains_and_a_held_button_trains_on()
    {
        while (Data.GetOperationRank().GetLevel() < 10)
            Data.GetOperationRank().LevelUp();
        Items.AddItem(ItemIds.Scrap, 100000);
        var (popup, result) = (Game.Views.FindPopup<UIPopupTraining>()!, Game.Views.FindObject<UITrainingWeaponResult>()!);
        popup.Open();
        Game.Step(1);
        var (button, kind) = (popup.weaponA.levelUpButton.button, popup.tabs.Single(tab => tab.IsOn).Category);
        for (var press = 0; press < 3; press++)
        {
            Game.Tap(button);
            Game.Step(0.1);
        }
        Assert.That((Level(), result.IsBusy), Is.EqualTo((4, true)), "the film takes no press away");

        var place = button.Entity.Get<Element>()!.ScreenBox.Center;
        Game.Runtime.Input.Press(place);
        Game.Step(0.95);
        var held = Level();
        Game.Runtime.Input.Release(place);
        Game.Step(0.1);
        Assert.That((held, Level()), Is.EqualTo((10, 10)), "letting go is no further press");
        Game.Runtime.Input.Press(place);
        Game.Runtime.Input.MoveTo(Vector2.Zero);
        Game.Step(0.95);
        Game.Runtime.Input.Release(Vector2.Zero);
        Assert.That(Level(), Is.EqualTo(10), "nor is a press that slides off the button");
        Game.RunUntil(() => !result.IsBusy);
        Assert.That(button.Entity.GetInParents<UITrainingWeapon>(), Is.EqualTo(popup.weaponA), "it is back in its place");

        int Level() => Data.GetOperationRank().GetMaxWeaponLevel(kind, ItemGrade.A);
    }

    [Test]
    public void A_new_gun_is_as_well_trained_as_the_others_of_its_band()
    {
        var guns = WeaponNewQueries.GetWeaponsBySubCategoryGrade(Data.Tables, WeaponSubCategory.Point, ItemGrade.S).Take(2).ToList();
        Lobby.AddItem(guns[0].Id, 1);
        Data.GetOperationRank().TrainWeaponBand(WeaponSubCategory.Point, ItemGrade.S);
        Lobby.AddItem(guns[1].Id, 1);
        Assert.That(guns.Select(gun => Items.GetLevel(gun.Id)), Is.EqualTo(new[] { 2, 2 }));
    }

    [Test]
    public void The_camp_grows_rank_by_rank_when_the_player_comes_home_with_enough()
    {
        Data.GetRecord().SetRecord(RecordType.TopDungeon, 3);
        Data.GetRecord().SetRecord(RecordType.StarCount, 3);
        Game.Step(1);
        var (strength, news) = (Strength, Game.Views.FindObject<UIOperationRankLevelUp>()!);
        Lobby.OpenBaseCampPage();
        for (var rank = 2; rank <= 4; rank++)
        {
            Game.RunUntil(() => Lobby.GetCurrentPage() is PageLobbyBaseCamp && news.Entity.ActiveInHierarchy);
            Game.Step(2);
            Assert.That(Data.GetOperationRank().GetLevel(), Is.EqualTo(rank));
            Assert.That(Game.Views.FindObject<UILobbyTabGroup>()!.equipTab.Entity.ActiveSelf, Is.EqualTo(Data.GetOperationRank().IsUnlocked(OperationRankUnlock.Equip)));
            Assert.That(Lobby.BaseCamp!.Entity.GetAllInChildren<APlayer>(), Has.Count.EqualTo(1), "the hero is at home");
            Items.AddItem(ItemIds.Scrap, 1000);
            Assert.That(Lobby.TrainWeapon(WeaponSubCategory.Point, ItemGrade.A));
            Game.Step(1);
            Assert.That(Strength, Is.EqualTo(strength), "one piece of news at a time");
            news.Close();
        }
        Game.Step(1);
        Assert.That((news.Entity.ActiveSelf, Strength > strength), Is.EqualTo((false, true)));
        Assert.That(UIPopupBaseCamp.CanRankUp(), Is.False, "dungeon 4 comes first");
        Lobby.OpenWorldMapPage();
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageWorldMap);
        Assert.That(Lobby.BaseCamp!.Entity.ActiveInHierarchy, Is.False);
    }

    [Test]
    public void The_tent_tells_how_strong_the_player_is_by_now()
    {
        var page = Game.Views.FindPage<UIPageLobbyBaseCamp>()!;
        Lobby.OpenBaseCampPage();
        WaitFor<PageLobbyBaseCamp>(page);
        Game.Step(0.1);
        Items.AddItem(ItemIds.Scrap, 1000);
        Assert.That(Lobby.TrainWeapon(WeaponSubCategory.Point, ItemGrade.A));
        var strength = Game.Framework.GetCombatRate()!;
        strength.RecalculateCombatRate();
        Game.Step(3);
        Assert.That(page.uiBaseCamp.condition.conditionCombat.Content, Does.Contain($">{strength.CurrentCombatRate}<"));
    }

    [Test]
    public void A_signpost_leads_out_of_the_camp_to_the_next_run()
    {
        var bubble = Game.Views.FindPage<UIPageLobbyBaseCamp>()!.uiNextDungeon;
        for (var rank = 1; rank <= 6; rank += 5)
        {
            while (Data.GetOperationRank().GetLevel() < rank)
                Data.GetOperationRank().LevelUp();
            Lobby.BaseCamp!.SetUp();
            Lobby.OpenBaseCampPage();
            WaitFor<PageLobbyBaseCamp>(Game.Views.FindPage<UIPageLobbyBaseCamp>()!);
            Assert.That(bubble.Entity.ActiveSelf, Is.EqualTo(rank == 6), "the first camps have none");
            bubble.nextButton.Click();
            Assert.That(Game.Views.FindPopup<UIPopupEnterDungeonNew>()!.IsOpen(), Is.EqualTo(rank == 6));
            Lobby.OpenWorldMapPage();
            Game.RunUntil(() => Lobby.GetCurrentPage() is PageWorldMap);
        }
    }

    [Test]
    public void Buildings_answer_like_the_signs_above_them()
    {
        while (Data.GetOperationRank().GetLevel() < 16)
            Data.GetOperationRank().LevelUp();
        foreach (var lesson in new[] { Lesson.Training, Lesson.Armory, Lesson.Fortune, Lesson.Entry })
            Data.GetTutorial().Complete(lesson);
        var camp = Lobby.BaseCamp!;
        camp.SetUp();
        Lobby.OpenBaseCampPage();
        WaitFor<PageLobbyBaseCamp>(Game.Views.FindPage<UIPageLobbyBaseCamp>()!);
        (ABone Sign, UIPopup? Popup)[] buildings =
        [
            (camp.operationRank, Game.Views.FindPopup<UIPopupBaseCamp>()),
            (camp.training, Game.Views.FindPopup<UIPopupTraining>()),
            (camp.armory, Game.Views.FindPopup<UIPopupArmory>()),
            (camp.fortune, Game.Views.FindPopup<UIPopupFortune>()),
            (camp.gate.uiNode, Game.Views.FindPopup<UIPopupEnterDungeonNew>()),
        ];
        foreach (var (sign, popup) in buildings)
        {
            Game.Step(1);
            Game.Runtime.Input.Tap(sign.GetScreenPosition().Flat() - new Vector2(0, 90));
            Game.Step(0.1);
            Assert.That(popup!.IsOpen(), popup.GetType().Name);
            popup.Close();
        }
    }

    [Test]
    public void Only_guns_that_can_learn_more_ask_for_a_better_camp()
    {
        const int Gun = 2103;
        var (rank, popup) = (Data.GetOperationRank(), Game.Views.FindPopup<UIPopupTraining>()!);
        Lobby.AddItem(Gun, 1);
        Assert.That(AtTheLimit(), Is.EqualTo((false, true, false)));
        while (Data.Tables.FindOperationRank(rank.GetLevel()).IsValid())
            rank.LevelUp();
        Assert.That(AtTheLimit(), Is.EqualTo((false, false, true)));

        (bool CanTrain, bool NeedsCamp, bool HasLearnedAll) AtTheLimit()
        {
            Items.FindItem(Gun).SetLevel(rank.WeaponLevelCap);
            popup.SetUp(WeaponSubCategory.Point);
            return (popup.weaponA.levelUpButton.Entity.ActiveSelf, popup.weaponA.campLimit.ActiveSelf, popup.weaponA.allLearned.ActiveSelf);
        }
    }

    [Test]
    public void Now_and_then_a_hero_has_found_something()
    {
        var bubble = Game.Views.FindPage<UIPageLobbyBaseCamp>()!.BubbleHero;
        Data.GetOperationRank().LevelUp();
        foreach (var isTime in new[] { false, true })
        {
            Data.GetSchedule().GetSchedule(ScheduleDataId.BaseCampHeroBubble).SetAt(Data.Now.AddHours(isTime ? -1 : 1));
            Lobby.BaseCamp!.SetUp();
            Lobby.OpenBaseCampPage();
            WaitFor<PageLobbyBaseCamp>(Game.Views.FindPage<UIPageLobbyBaseCamp>()!);
            Game.Step(0.5);
            Assert.That(bubble.Entity.ActiveInHierarchy, Is.EqualTo(isTime));
            if (!isTime)
                Lobby.OpenWorldMapPage();
            Game.RunUntil(() => isTime || Lobby.GetCurrentPage() is PageWorldMap);
        }
        var before = Scrap;
        bubble.button.Click();
        Game.Step(0.5);
        Lobby.BaseCamp!.SetUp();
        Game.Step(0.5);
        Assert.That((Scrap - before, bubble.Entity.ActiveSelf), Is.EqualTo((bubble.reward, false)), "and not at once again");
        Data.GetSchedule().GetSchedule(ScheduleDataId.BaseCampHeroBubble).SetAt(Data.Now.AddHours(-1));
        Game.Step(0.5);
        Assert.That(bubble.Entity.ActiveSelf, "the same hero, somewhat later");
    }
}
