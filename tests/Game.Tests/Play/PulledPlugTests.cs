using Engine.Storage;
using Zantor.Files;

namespace Game.Tests.Play;

/// <summary>The program ends in the lobby without a word: what the player had done there is stored.</summary>
public sealed class PulledPlugTests : LobbyTest
{
    private const int Guns = 1;

    [Test]
    public void What_was_paid_or_drawn_is_stored_with_its_frame()
    {
        Items.AddItem(ItemIds.Cash, 1000);
        Game.Step(1);
        var offer = Data.Tables.GetRows<RowStoreCashItem>().First(row => row.GetDiscountedCost() is > 0 and <= 1000);
        Assert.That(Lobby.BuyCashStoreItem(offer.Id));
        Game.Step(1 / 60.0);
        Assert.That((CountStored(ItemIds.Cash), CountStored(offer.ItemId)), Is.EqualTo((Items.GetAmount(ItemIds.Cash), Items.GetAmount(offer.ItemId))));

        Lobby.Summon(Guns, multiply: 1, isCash: false, isFree: true);
        Game.Step(1 / 60.0);
        Assert.That(ReadDisk().lobby.inventory.items.Count(item => item.amount > 0), Is.EqualTo(Data.Tables.GetRows<RowItem>().Count(row => Items.GetAmount(row.Id) > 0)));
    }

    [Test]
    public void Whatever_else_changes_is_stored_within_a_second()
    {
        for (var level = 1; level <= 3; level++)
        {
            Data.GetRecord().SetRecord(RecordType.LevelUpWeapon, level);
            Game.Step(1);
            Assert.That(ReadDisk().record.Find(RecordType.LevelUpWeapon)!.record, Is.EqualTo(level));
        }
    }

    private int CountStored(int itemId) => ReadDisk().lobby.inventory.items.Where(item => item.id == itemId).Sum(item => item.amount);

    // What the next start would find.
    private UserData ReadDisk()
    {
        using var copy = new TemporaryFolder();
        foreach (var file in Directory.GetFiles(Path.Combine(Folder, "profiles", "main"), "settings.db*"))
            File.Copy(file, Path.Combine(copy.Path, Path.GetFileName(file)));
        using var settings = new Settings(copy.Path, Assert.Fail);
        return SaveText.Read(new AesText().Decrypt(settings.GetText(new LocalSave().SaveKey)));
    }
}
