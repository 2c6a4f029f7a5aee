namespace Game.Tests.Data;

public sealed class SavingTests
{
    private TemporaryFolder folder = null!;

    [SetUp]
    public void Open() => folder = new TemporaryFolder();

    [TearDown]
    public void Close() => folder.Dispose();

    [Test]
    public void A_new_player_starts_in_the_first_dungeon()
    {
        using var player = new SavedPlayer(folder.Path);
        player.Login();
        Assert.That(player.DataBase.IsLoaded);
        Assert.That(player.DataBase.GetDungeon().IsInProgress());
        Assert.That(player.DataBase.GetLobby().GetInventory().HasHero(1));
    }
}
