/*
 * Reads each world map twice over: first line by line, to compare the places with the tables, and
 * then as a whole, by running the scene that the game has for it.
 */
using Engine;
using Game.Places.WorldMap.Building;

namespace ContentBuilder.Checks;

/// <summary>Checks that the game understands every line of a world map, and that the places on it exist.</summary>
internal sealed class Worlds(PlayedGame game, ContentKeys keys)
{
    public void Check(string folder)
    {
        foreach (var file in Directory.GetFiles(folder, "*.txt"))
        {
            game.Try(file, () =>
            {
                foreach (var line in WorldMapPlan.Read(file))
                    CheckPlace(line);
                // The file world2.txt gives the key Scenes/WorldMap2.
                var key = Path.GetFileNameWithoutExtension(file).Replace("world", "Scenes/WorldMap", StringComparison.Ordinal);
                game.Runtime.Run(game.Runtime.Assets.FindScene(key)!(new Scene(key)));
            });
        }
    }

    private void CheckPlace(WorldMapLine line)
    {
        // The kind is tested first, so word 1 is read as a number only on lines of these kinds.
        if (line.Kind is "dungeon" or "area" or "side" && !keys.Ids<RowDungeon>().Contains(line.Whole(1)))
            Log.Error(line.Fault($"leads to no RowDungeon {line.Word(1)}").Message);
        if (line.Kind is "probe" && !keys.Ids<RowProbe>().Contains(line.Whole(1)))
            Log.Error(line.Fault($"is no RowProbe {line.Word(1)}").Message);
    }
}
