using Zantor.Files;

namespace Game.Tests.Tables;

public class TableStoreTests
{
    private static readonly RowKey<RowStar, int> byId = new(row => row.Id);

    [Test]
    public void Rows_of_several_files_follow_one_another_and_the_first_match_wins()
    {
        var store = new TableStore();
        store.Append<RowStar>([new() { Id = 2, StarSec = 10 }, new() { Id = 0, StarSec = 11 }]);
        store.Append<RowStar>([new() { Id = 1, StarSec = 12 }, new() { Id = 2, StarSec = 13 }]);

        Assert.That(store.GetRows<RowStar>().Select(row => row.StarSec), Is.EqualTo(new[] { 10, 11, 12, 13 }));
        Assert.That(store.FindRow<RowStar>(row => row.Id == 2).StarSec, Is.EqualTo(10));
        Assert.That(store.FindRow(byId, 2).StarSec, Is.EqualTo(10));
        Assert.That(store.FindRow(byId, 0).StarSec, Is.EqualTo(11), "rows that are not valid are found like others");
        Assert.That(store.FindRows(byId, 2).Select(row => row.StarSec), Is.EqualTo(new[] { 10, 13 }));
        Assert.That(store.FindRow(byId, 9).IsValid(), Is.False);
        Assert.That(store.FindRow<RowQuest>(_ => true).IsValid(), Is.False, "never loaded");
    }

    [Test]
    public void A_sequence_sees_what_was_loaded_since()
    {
        var store = new TableStore();
        store.Append<RowStar>([new() { Id = 1 }]);
        var byTest = store.FindRows<RowStar>(row => row.Id == 1);
        var byKey = store.FindRows(byId, 1);
        Assert.That((byTest.Count(), byKey.Count()), Is.EqualTo((1, 1)));

        store.Append<RowStar>([new() { Id = 1 }]);
        Assert.That((byTest.Count(), byKey.Count()), Is.EqualTo((2, 2)));

        store.Clear();
        Assert.That((byTest.Count(), byKey.Count()), Is.EqualTo((0, 0)));
    }

    [TestCase("[{\"Id\":3},{\"Id\":4,\"Unknown\":{}}]", null)]
    [TestCase("[]", null)]
    [TestCase("null", "no rows")]
    [TestCase("{\"Id\":3}", "JSON")]
    [TestCase("[{\"Id\":\"three\"}]", "$[0].Id")]
    public void A_file_is_read_whole_or_not_at_all(string json, string? failure) =>
        LoadStars(new AesText().Encrypt(json), json.Split("Id").Length - 1, failure);

    [Test]
    public void Damaged_files_are_named()
    {
        var sound = new AesText().Encrypt("[{\"Id\":3}]");
        LoadStars(null, 0, "no table file");
        LoadStars(new AesText("another key").Encrypt("[{\"Id\":3}]"), 0, "cannot be read");
        LoadStars(sound[..^3], 0, "cannot be read");
        LoadStars("[{\"Id\":3}]", 0, "cannot be read");
    }

    private static void LoadStars(string? file, int rows, string? failure)
    {
        using var content = new TemporaryFolder();
        using var runtime = new Runtime(new RuntimeOptions { ContentFolder = content.Path });
        if (file != null)
            content.Write("Table/Star.txt", file);
        var store = new TableStore();
        store.Append<RowStar>([new() { Id = 1 }]);

        if (failure == null)
            runtime.Run(store.LoadRows<RowStar>("Table/Star"));
        else
            Assert.That(() => runtime.Run(store.LoadRows<RowStar>("Table/Star")),
                Throws.Exception.With.Message.Contains("'Table/Star'").And.Message.Contains(failure));
        Assert.That(store.GetRows<RowStar>().Count(), Is.EqualTo(failure == null ? rows + 1 : 1));
    }
}
