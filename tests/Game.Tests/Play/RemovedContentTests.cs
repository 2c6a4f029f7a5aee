using System.Collections;
using System.Reflection;
using Game.Play;
using Game.Tests.Data;
using Game.Tests.Start;

namespace Game.Tests.Play;

/// <summary>Starts with a save that refers to things which an update has removed from the tables.</summary>
[Category("Slow")]
public sealed class RemovedContentTests
{
    private const int Gone = 900_000;   // an id that no table has

    private static IEnumerable<int> Seeds => Enumerable.Range(1, TestRun.IsLong ? 100 : 1);

    [TestCaseSource(nameof(Seeds))]
    public void Whoever_owned_them_plays_on(int seed)
    {
        using var folder = new TemporaryFolder();
        var random = new Random(seed);
        using (var game = new LaunchedGame(folder.Path))
        {
            Belongings.GrowRich(game, 2 + (seed * 13 % 50));
            game.RunUntil(game.IsIn<LobbyMode>);
            game.LearnEverything();
            foreach (var item in DataBase.Current.Tables.GetRows<RowItem>().Where(row => row.LobbyItem && random.Next(3) == 0))
                ((LobbyMode)game.Mode!).AddItem(item.Id, 1);
            Rename(CurrentSave.Data, random);
            DataBase.Current.SaveAndStop();
        }
        using var later = new LaunchedGame(folder.Path);
        later.RunUntil(later.IsIn<LobbyMode>);
        Assert.That(DataBase.Current.GetLobby().GetInventory().GetItemsInIdOrder().Last().GetId(), Is.GreaterThan(Gone));
        var lobby = (LobbyMode)later.Mode!;
        foreach (var open in (Action[])[lobby.OpenGearPage, lobby.OpenRelicPage, lobby.OpenStorePage, lobby.OpenSummonPage, lobby.OpenBaseCampPage, lobby.OpenTowerPage, lobby.OpenCurrentDungeonEntry])
        {
            open();
            later.Step(1);   // the test fails if an error is logged
        }
        lobby.EnterDungeon(1);
        later.RunUntil(later.IsIn<DungeonMode>);
    }

    private static void Rename(object record, Random random)
    {
        foreach (var field in record.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            var value = field.GetValue(record);
            var isName = field.Name.EndsWith("id", StringComparison.OrdinalIgnoreCase) && random.Next(4) == 0;
            if (value is int id and > 0 && isName)
                field.SetValue(record, Gone + id);
            else if (value is string { Length: > 0 } name && isName)
                field.SetValue(record, $"gone.{name}");
            else if (value is IEnumerable and not string)
                ((IEnumerable)value).OfType<object>().Where(one => !one.GetType().IsValueType).ToList().ForEach(one => Rename(one, random));
            else if (value != null && field.FieldType.IsClass && value is not string)
                Rename(value, random);
        }
    }
}
