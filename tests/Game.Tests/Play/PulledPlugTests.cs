using Game.Play;
using Game.Tests.Data;
using Game.Tests.Start;
using Game.UI.Pages;
using Game.UI.Start;

namespace Game.Tests.Play;

/// <summary>Ends the program in the lobby like a power cut. Everything that the player has done there must be stored.</summary>
public sealed class PulledPlugTests : LobbyTest
{
    [Test]
    public void What_was_paid_or_drawn_is_stored_with_its_frame()
    {
        Items.AddItem(ItemIds.Cash, 1000);
        Game.Step(1);
        var offer = Data.Tables.GetRows<RowStoreCashItem>().First(row => row.GetDiscountedCost() is > 0 and <= 1000);
        Assert.That(Lobby.BuyCashStoreItem(offer.Id));
        Game.Step(1 / 60.0);
        Assert.That((CountStored(ItemIds.Cash), CountStored(offer.ItemId)), Is.EqualTo((Items.GetAmount(ItemIds.Cash), Items.GetAmount(offer.ItemId))));

        Lobby.Summon(SummonIds.Guns, multiply: 1, isCash: false, isFree: true);
        Game.Step(1 / 60.0);
        Assert.That(PowerCut.ReadSave(Folder).lobby.inventory.items.Count(item => item.amount > 0), Is.EqualTo(Data.Tables.GetRows<RowItem>().Count(row => Items.GetAmount(row.Id) > 0)));
    }

    [Test]
    public void Whatever_else_changes_is_stored_within_a_second()
    {
        for (var level = 1; level <= 3; level++)
        {
            Data.GetRecord().SetRecord(RecordType.LevelUpWeapon, level);
            Game.Step(1);
            Assert.That(PowerCut.ReadSave(Folder).record.Find(RecordType.LevelUpWeapon)!.record, Is.EqualTo(level));
        }
    }

    [Test]
    public void What_follows_too_soon_after_an_upload_is_in_the_cloud_half_a_minute_later()
    {
        Data.ClearDungeonData();
        Data.SaveNow();
        Data.GetRecord().SetRecord(RecordType.LevelUpWeapon, 1);
        Game.Step(5);
        Assert.That(Data.IsInCloud, Is.False);
        Game.Step(30);
        Assert.That(Data.IsInCloud);
    }

    private int CountStored(int itemId) => PowerCut.ReadSave(Folder).lobby.inventory.items.Where(item => item.id == itemId).Sum(item => item.amount);
}

/// <summary>Lets the computer play the real game, and now and then checks what a power cut would leave on the disk.</summary>
[Category("Slow")]
public sealed class PowerCutTests
{
    [Test]
    public void Nothing_older_than_a_second_is_ever_missing_and_of_a_run_nothing_older_than_its_door([Values(1, 2, 3)] int seed)
    {
        using var folder = new TemporaryFolder();
        using var game = new LaunchedGame(folder.Path);
        var (player, random) = (new AutoPlayer.Player(game.Runtime, seed), new Random(seed));
        var (recent, nextCut) = (new Queue<(double Until, string Owned)>(), 0.0);
        var (room, door) = (default((int, int, int, int)), 0.0);
        for (var cuts = TestRun.IsLong ? 1000 : 40; cuts > 0; game.Runtime.RunFrame(1 / 60.0))
        {
            player.Think();
            if (!DataBase.HasLoaded)
                continue;
            var (now, owned) = (game.Runtime.Clock.RealTime, Describe(DataBase.Current.GetLobby().GetInventory()));
            if (!IsInRoom(game))
                (room, door) = (default, now);
            else if (Place(DataBase.Current.GetDungeon().GetStage()) is var here && here != room)
                (room, door) = (here, now);
            while (recent.TryPeek(out var oldest) && oldest.Until < door - 1)
                recent.Dequeue();
            if (now >= nextCut && recent.Count > 0)
            {
                var save = PowerCut.ReadSave(folder.Path);
                Assert.That(recent.Select(state => state.Owned).Append(owned), Does.Contain(Describe(new InventoryDataWrapper(save.lobby.inventory))), $"after {now:0} s, in {game.Mode?.GetCurrentPage()}");
                if (IsInRoom(game))
                    Assert.That(Place(new StageDataWrapper(save.dungeon?.stage)), Is.EqualTo(Place(DataBase.Current.GetDungeon().GetStage())), $"after {now:0} s");
                nextCut = now + (game.Mode is LobbyMode ? random.NextDouble() : random.NextDouble() * 20);
                cuts--;
            }
            recent.Enqueue((now, owned));
        }
    }

    private static bool IsInRoom(LaunchedGame game) =>
        game.Mode is DungeonMode mode && mode.GetCurrentPage() is PageDungeon && game.Runtime.Scenes.Find<UILoading>() == null;

    private static string Describe(InventoryDataWrapper items) =>
        string.Join(' ', items.GetItemsInIdOrder().Select(item => $"{item.GetId()}:{item.GetAmount()}:{item.GetExp()}:{item.GetStar()}"));

    private static (int, int, int, int) Place(StageDataWrapper stage) => (stage.GetDungeon(), stage.GetStage(), stage.GetPosX(), stage.GetPosY());
}
