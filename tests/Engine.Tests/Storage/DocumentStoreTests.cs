using Engine.Storage;

namespace Engine.Tests.Storage;

public sealed class DocumentStoreTests
{
    [Test]
    public void Two_games_share_documents_and_a_failed_change_leaves_nothing()
    {
        var file = Path.Combine(Directory.CreateTempSubdirectory("kova-documents").FullName, "cloud.db");
        using (var first = new DocumentStore(file, Assert.Fail))
        using (var second = new DocumentStore(file, Assert.Fail))
        {
            second.HasForeignChange();
            Assert.That(second.HasForeignChange(), Is.False);
            first.Change(() => { first.Write("users/1/mail/a", "one"); first.Write("users/1", "profile"); return 0; });
            Assert.That(second.HasForeignChange());
            Assert.That(second.List("users/1/mail"), Is.EqualTo(new[] { ("users/1/mail/a", "one") }));

            Assert.That(() => first.Change<int>(() => { first.Write("users/1", "half"); throw new InvalidOperationException(); }), Throws.InvalidOperationException);
            Assert.That(second.Read("users/1"), Is.EqualTo("profile"));

            first.Change(() =>
            {
                Assert.That(() => second.Change(() => 0), Throws.TypeOf<StoreBusyException>());
                return 0;
            });
        }
        Directory.Delete(Path.GetDirectoryName(file)!, recursive: true);
    }
}
