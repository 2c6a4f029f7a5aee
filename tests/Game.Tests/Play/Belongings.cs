using Game.Play;
using Game.Stats;
using Game.Tests.Start;

namespace Game.Tests.Play;

/// <summary>Gives a player many things, and counts them for tests that try anything at random.</summary>
internal static class Belongings
{
    private static readonly (int Id, int Amount)[] plenty =
    [
        (ItemIds.Cash, 30000), (ItemIds.GunTicket, 30), (ItemIds.Scrap, 50000), (ItemIds.CrystalKey, 15), (ItemIds.Parcel, 8),
        (ItemIds.GoldenParcel, 5), (ItemIds.HeroCard, 120), (ItemIds.SilverMedal, 500), (ItemIds.GoldMedal, 300), (ItemIds.Plans, 300),
    ];

    /// <summary>Lets a new player have reached that dungeon and own many things, and sends him to the lobby.</summary>
    public static void GrowRich(LaunchedGame game, int dungeon)
    {
        game.RunUntil(() => game.Mode is DungeonMode && game.Mode.GetCurrentPage() != null);   // the run must not end while its room is still loading
        var data = DataBase.Current;
        data.Reward();
        AutoPlayer.GrownPlayer.GrowUpTo(dungeon, game.Framework.GetCombatRate()!);
        foreach (var (id, amount) in plenty)
            data.GetLobby().GetInventory().AddItem(id, amount);
        game.Framework.GotoLobby();
    }

    /// <summary>Counts all things that the player has at home and in the run.</summary>
    public static Dictionary<(int Item, long Uid, string What), int> Count()
    {
        var data = DataBase.Current;
        var counted = new Dictionary<(int, long, string), int> { [(0, 0, "energy")] = data.GetLobby().GetActionPointData().GetActionPoint() };
        foreach (var (inventory, place) in new[] { (data.GetLobby().GetInventory(), ""), (data.GetDungeon().GetInventory(), " in the run") })
        {
            foreach (var item in inventory.GetItemsInIdOrder())
            {
                counted[(item.GetId(), item.GetUid(), "amount" + place)] = item.GetAmount();
                counted[(item.GetId(), item.GetUid(), "experience" + place)] = item.GetExp();
                counted[(item.GetId(), item.GetUid(), "stars" + place)] = item.GetStar();
            }
        }
        return counted;
    }

    public static string? FindNegative()
    {
        var (what, count) = Count().MinBy(one => one.Value);
        return count < 0 ? $"{what}: {count}" : null;
    }
}
