using Game.Play;
using Game.UI.Lobby.Camp.Training;
using Game.UI.Lobby.Entry;
using Game.UI.Pages;

namespace Game.Tests.Play;

/// <summary>A player who wants to enter a dungeon that is too hard is told what to improve first, and led there.</summary>
public sealed class GrowthStepTests : LobbyTest
{
    private const int Dungeon = 12;

    private UIPopupEnter Door { get; set; } = null!;

    [SetUp]
    public void ComeToTheDoor()
    {
        Game.LearnEverything();
        AutoPlayer.GrownPlayer.GetTo(Dungeon);
        AutoPlayer.GrownPlayer.RaiseCamp(Dungeon);
        foreach (var item in new[] { ItemIds.Scrap, ItemIds.GunTicket })
            Items.RemoveItem(item, Items.GetAmount(item));
        Lobby.OpenCurrentDungeonEntry();
        Door = Game.Views.FindPopup<UIPopupEnterDungeonNew>()!;
    }

    [Test]
    public void He_trains_first_and_finds_himself_stronger_at_the_same_door([Values] bool isInSecondWorld)
    {
        if (isInSecondWorld)
        {
            Data.GetRecord().SetRecord(RecordType.TopDungeon, 30);
            Door.Close();
            Door = Game.Views.FindPopup<UIPopupEnterAreaDungeon>()!;
            Door.OpenFor(31);
        }
        Items.AddItem(ItemIds.Scrap, 5000);
        Press("Growth_Train");
        Assert.That(Game.Views.FindPopup<UIPopupTraining>()!.IsOpen());
        Lobby.TrainWeapon(WeaponSubCategory.Point, ItemGrade.A);
        Game.Step(2);
        Game.Views.FindPopup<UIPopupTraining>()!.Close();
        var rate = Data.GetRecord().GetRecord(RecordType.CombatRate, 0);
        Assert.That((Door.IsOpen(), rate > 0, Door.combatRate.elements.Find(one => one.Entity.ActiveSelf)!.combatRate.Content), Is.EqualTo((true, true, $"{rate}")));
    }

    [Test]
    public void He_summons_when_there_is_nothing_to_train_with()
    {
        Items.AddItem(ItemIds.GunTicket, 6);
        Press("Growth_Summon");
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageSummonWeapon);
        Assert.That(Door.IsOpen(), Is.False);
    }

    [Test]
    public void Nobody_is_told_anything_who_is_strong_enough()
    {
        Items.AddItem(ItemIds.Scrap, 5000);
        Door.SetUp(1);
        Game.Step(2);
        Assert.That(Door.growthStep.button.Entity.ActiveSelf, Is.False);
    }

    private void Press(string text)
    {
        Game.Step(2);
        Assert.That((Door.growthStep.button.Entity.ActiveSelf, Door.growthStep.text.Content), Is.EqualTo((true, RowText.GetText(text))));
        Game.Tap(Door.growthStep.button);
    }
}
