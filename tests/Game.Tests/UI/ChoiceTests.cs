/*
 * Asks for a hero of grade S again and again, adds each chosen one to the inventory, and expects
 * the offers to run out without repeating a hero.
 */
using Game.Tests.Data;
using Game.UI.Choices;

namespace Game.Tests.UI;

public sealed class ChoiceTests : NewPlayerTests
{
    [Test]
    public void Only_heroes_that_the_player_lacks_can_be_chosen()
    {
        var chosen = new List<int>();
        var popup = Game.PlaceView<UIPopupSelectReward>();
        while (Offer() > 0)
        {
            Game.Tap(popup.selectItem);   // takes the first thing, which is selected from the start
            Assert.That(popup.IsOpen(), Is.False);
            // Owning him keeps him out of the next offer, which is what ends the loop.
            Inventory.AddItem(chosen[^1], 1);
        }
        Assert.That(chosen, Is.Unique.And.Not.Empty);
        Assert.That(chosen.Select(id => DataBase.Current.Tables.FindItem(id).ItemGrade), Is.All.EqualTo(ItemGrade.S));
        var count = chosen.Count;
        Game.Tap(popup.selectItem);
        Assert.That((chosen.Count, popup.IsOpen()), Is.EqualTo((count, true)), "nothing is left to confirm");

        int Offer()
        {
            // The popup hands the chosen id to this callback, so `chosen` grows only on a
            // confirmation.
            popup.Ask(PackageRewardType.SelectHeroS, 1, chosen.Add);
            Game.Step(0.1);
            return Game.FindAll<UISelectItem>().Count(cell => cell.Entity.ActiveInHierarchy);
        }
    }
}
