using System.Numerics;
using System.Text.Json.Nodes;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Play;
using Game.Rooms;
using Game.Rooms.Chests;
using Game.Rooms.Doors;
using Game.Rooms.Guides;
using Game.Rooms.Items;
using Game.Rooms.Pigs;
using Game.Rooms.Shop;
using Game.Tests.Data;

namespace Game.Tests.Rooms;

/// <summary>Describes a room and its run, with all that the player would miss, or find twice, when he comes back: what the save says and what he sees.</summary>
internal static class RoomPicture
{
    private const float RoomSize = 50;

    private static readonly string[] clocks = ["playSec", "checkPlaySec"];

    public static string Take(TestGame game, DungeonMode mode)
    {
        var (hero, here) = (mode.Player!, mode.GetRoomRoot()!.Transform.Position);   // the place of this room, because others of the stage stay loaded
        return $"""
            save {ReadRun()}
            won {DataBase.Current.GetRecord().GetRecord(RecordType.ClearDungeon, 0)} times, {(mode.IsOver ? "over" : "goes on")}
            hero {hero.GetHp():0} of {hero.GetHpMax():0}, shield {hero.GetShield():0}, fever {hero.Fever.GetGaugeRatio():0.00}
            weapons {string.Join(", ", Enumerable.Range(0, 3).Select(hero.GetWeapon).Select(weapon => $"{weapon?.GetId()} of {weapon?.GetMagazine().GetSize()}"))}
            floor {List<APickupItem>(item => item.GetItemId())}, placed {List<AAcquireItem>(item => item.IsDrop() ? null : TellFind(item.GetItemId()))}
            chests {List<ATreasureChest>(chest => chest.GetState() == ATreasureChest.State.Opened ? null : $"{chest.Id} {chest.GetState()}")}
            stalls {List<AShopItem>(item => item.GetItemId())}
            doors {List<ADoor>(door => $"{door.GetDoorType()} {door.IsOpen}")}
            ways on {List<SceneObject>(one => one is IWayOut { IsWayOut: true } ? one.GetType().Name : null)}
            characters {List<ACharacter>(one => one is APlayer or ATreasurePig or ATreasureBigPig ? null : one.GetType().Name)}
            """;   // pigs are left out, because they run away

        string List<T>(Func<T, object?> tell)
            where T : Component => string.Join(", ", game.FindAll<T>()
                .Where(one => Vector3.Distance(one.Transform.Position, here) < RoomSize)
                .Select(one => tell(one)?.ToString()).OfType<string>().Order(StringComparer.Ordinal));
    }

    // All grenades are alike, because the hero gets them as the kind that he carries when he takes them.
    private static object TellFind(int itemId) => DataBase.Current.Tables.FindItem(itemId).ItemType == ItemType.ThrowWeapon ? "grenades" : itemId;

    private static string ReadRun()
    {
        var run = JsonNode.Parse(SaveText.Write(CurrentSave.Data))!["dungeon"]!.AsObject();
        foreach (var clock in clocks)
            run.Remove(clock);
        run["dynamicQuest"]!.AsObject().Remove("LimitSec");
        var helpers = run["stage"]!["npcs"]!["npcs"]!.AsArray();
        helpers.RemoveAll(one => (int)one!["state"]! == 0);   // these entries are made as soon as somebody asks for them
        return run.ToJsonString();
    }
}
