using Game.UI.Common;
using Game.UI.Lobby.Entry;
using Game.UI.Store;

namespace Game.Tests.Play;

/// <summary>Tests dungeons that cost action points. A player without points or advertisements can pay with gems.</summary>
public sealed class EntryPriceTests : LobbyTest
{
    private static ActionPointDataWrapper Points => Data.GetLobby().GetActionPointData();

    private static int Runs => Data.GetRecord().GetRecord(RecordType.EnterDungeon, 0);

    [TestCase(true)]
    [TestCase(false)]
    public void Points_pay_before_gems(bool hasPoints)
    {
        var (held, price, runs) = (Points.GetActionPoint(), Configs.Current.EnterDungeonCash, Runs);
        if (!hasPoints)
            Points.UseActionPoint(held);
        Data.GetRecord().SetRecord(RecordType.AdsDungeonChest, 0);
        Lobby.AddItem(ItemIds.Cash, price);
        var door = Game.Views.FindPopup<UIPopupEnterDungeon>()!;
        door.Open();
        door.SetUp(1);
        door.subDungeon.SetActive(true);   // shows the button by hand, because no side run costs points at the moment
        door.onlyEnterSub.SetActive(true);
        door.subDungeonEnter.button.Click();
        if (!hasPoints)
        {
            Assert.That(Runs, Is.EqualTo(runs), "he is asked first");
            Game.Views.FindPopup<UIPopupCost>()!.button_ok.button.Click();
        }
        Assert.That((Runs, Points.GetActionPoint(), Items.GetAmount(ItemIds.Cash)), Is.EqualTo((runs + 1, hasPoints ? held - 20 : 0, hasPoints ? price : 0)));
    }

    [Test]
    public void The_last_key_of_a_side_run_pays_before_an_advertisement()
    {
        const int Flight = 701;
        Data.Reward();   // ends the player's first run
        var row = Data.Tables.FindDungeon(Flight);
        Items.RemoveItem(row.CostItemId, int.MaxValue);
        Items.AddItem(row.CostItemId, row.Cost);
        var door = Game.Views.FindPopup<UIPopupEnterDungeon>()!;
        door.Open();
        door.SetUp(Flight);
        door.subDungeonEnter.button.Click();
        Assert.That((Items.GetAmount(row.CostItemId), Data.GetDungeon().GetStage().GetDungeon()), Is.EqualTo((0, Flight)));
    }

    [Test]
    public void Without_points_nobody_runs_quickly()
    {
        Points.UseActionPoint(Points.GetActionPoint());
        var door = Game.Views.FindPopup<UIPopupEnterDungeon>()!;
        door.Open();
        door.SetUp(1);
        door.hasQuickEnter.SetActive(true);   // shows the button for quick runs, which otherwise needs a pass
        door.quick.button.Click();
        Assert.That(Game.Runtime.Scenes.Find<UIToastMessage>()!.messageText.Content, Is.EqualTo(RowText.GetText("NotEnoughAP")));
    }
}
