namespace Game.Tests.Tables;

public class TableStoreTests
{
    private static readonly RowKey<RowStar, int> ById = new(row => row.Id);

    [Test]
    public void Rows_of_several_files_follow_one_another_and_the_first_match_wins()
    {
        var store = new TableStore();
        store.Append<RowStar>([new() { Id = 2, StarSec = 10 }, new() { Id = 0, StarSec = 11 }]);
        store.Append<RowStar>([new() { Id = 1, StarSec = 12 }, new() { Id = 2, StarSec = 13 }]);

        Assert.That(store.GetRows<RowStar>().Select(row => row.StarSec), Is.EqualTo(new[] { 10, 11, 12, 13 }));
        Assert.That(store.FindRow<RowStar>(row => row.Id == 2).StarSec, Is.EqualTo(10));
        Assert.That(store.FindRow(ById, 2).StarSec, Is.EqualTo(10));
        Assert.That(store.FindRow(ById, 0).StarSec, Is.EqualTo(11), "rows that are not valid are found like others");
        Assert.That(store.FindRows(ById, 2).Select(row => row.StarSec), Is.EqualTo(new[] { 10, 13 }));
        Assert.That(store.FindRow(ById, 9).IsValid(), Is.False);
        Assert.That(store.FindRow<RowQuest>(_ => true).IsValid(), Is.False, "never loaded");
    }

    [Test]
    public void A_sequence_sees_what_was_loaded_since()
    {
        var store = new TableStore();
        store.Append<RowStar>([new() { Id = 1 }]);
        var byTest = store.FindRows<RowStar>(row => row.Id == 1);
        var byKey = store.FindRows(ById, 1);
        Assert.That((byTest.Count(), byKey.Count()), Is.EqualTo((1, 1)));

        store.Append<RowStar>([new() { Id = 1 }]);
        Assert.That((byTest.Count(), byKey.Count()), Is.EqualTo((2, 2)));

        store.Clear();
        Assert.That((byTest.Count(), byKey.Count()), Is.EqualTo((0, 0)));
    }
}
