/*
 * Reads each .tmx file directly in a folder and compares the ids and names in the properties of
 * its objects with the known content keys. The public Check goes through files and objects, the
 * private one through the properties of one object, and each fault is reported with the file and
 * the object's line. Some numbers on a map stand for several rows, one for each area or tier, and
 * are spread out before the lookup.
 */
using Engine.Maps;

namespace ContentBuilder.Checks;

/// <summary>What the objects of the rooms name must be there: monsters, drops, shops, keys, sprites, texts.</summary>
internal sealed class RoomObjects(ContentKeys keys, Faults faults)
{
    private const int Areas = 10;
    private const int Tiers = 4;
    private const int Twins = 1000; // the second world has every monster once more

    private static readonly string[] Shops = ["shopIdC", "shopIdB", "shopIdA", "shopIdS", "shopIdSS"];

    public void Check(string folder)
    {
        foreach (var file in Directory.GetFiles(folder, "*.tmx"))
        {
            try
            {
                foreach (var thing in TiledMap.Read(file).Objects)
                    Check(thing, new Place(file, thing.Line));
            }
            catch (FormatException exception)
            {
                faults.Add(new Place(file, 1), exception.Message);
            }
        }
    }

    private void Check(MapObject thing, Place place)
    {
        // 0 is skipped here and asks for no monster.
        foreach (var id in Numbers(thing, "monsterId").Where(id => id != 0))
        {
            Has<RowMonsterNew>("monsterId", id);
            // Id 5 needs the rows 5 and 1005. An id from 1000 up is looked up only as it stands.
            if (id < Twins)
                Has<RowMonsterNew>("monsterId", id + Twins);
        }
        foreach (var id in Numbers(thing, "keyId"))
            Has<RowItem>("keyId", id);
        foreach (var id in Numbers(thing, "spawnId"))
            Has<RowItemSpawn>("spawnId", id);
        foreach (var shop in Shops)
        {
            // The map holds the shop's number within an area. Number 3 becomes 103, 203 and so on
            // up to 1003, and each of these needs a row.
            foreach (var id in Numbers(thing, shop).SelectMany(id => Enumerable.Range(1, Areas).Select(area => 100 * area + id)))
                Has<RowShop>(shop, id);
        }
        foreach (var name in new[] { "dropId", "dropIdC" })
        {
            // 20000 becomes 20001 to 20010, 20200 becomes 20201 to 20210, and 20300 becomes 20301
            // to 20304. Another id is looked up as it is.
            foreach (var id in Numbers(thing, name).SelectMany(Drops))
                Has<RowItemDrop>(name, id);
        }
        if (thing.Properties.Text("sprite") is { Length: > 0 } sprite && !keys.Sprites.Contains(sprite))
            faults.Add(place, $"{thing.Class} sprite: there is no sprite '{sprite}'");
        if (thing.Properties.Text("localizeKey") is { Length: > 0 } text && !keys.Texts.Contains(text))
            faults.Add(place, $"{thing.Class} localizeKey: there is no text '{text}'");

        void Has<TRow>(string name, int id)
            where TRow : struct, ITableRow
        {
            if (!keys.Ids<TRow>().Contains(id))
                faults.Add(place, $"{thing.Class} {name}: there is no {typeof(TRow).Name} {id}");
        }
    }

    /// <summary>
    /// An object without the property gives an empty list, so the loops above do nothing for it.
    /// </summary>
    private static IEnumerable<int> Numbers(MapObject thing, string name) =>
        thing.Properties.Has(name) ? Sources.NumberList.Read(thing.Properties.Text(name)) : [];

    /// <summary>Three drop ids stand for one in each area or tier.</summary>
    private static IEnumerable<int> Drops(int id) => id switch
    {
        20000 or 20200 => Enumerable.Range(id + 1, Areas),
        20300 => Enumerable.Range(id + 1, Tiers),
        _ => [id],
    };
}
