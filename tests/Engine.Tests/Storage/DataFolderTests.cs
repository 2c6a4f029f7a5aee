/*
 * Checks the identity and the protection of a player's data folder: profiles below one path have
 * their own id and folder but share another, and a device keeps its id when it is opened again.
 * The other tests look at the rights of the folder on Unix and at files that another program holds
 * for a moment. Each test creates its DataFolder objects on a fresh temporary folder.
 */
using System.Runtime.Versioning;
using Engine.Storage;

namespace Engine.Tests.Storage;

public sealed class DataFolderTests
{
    [Test]
    public void Profiles_are_devices_of_their_own()
    {
        using var folder = new TemporaryFolder();
        var first = new DataFolder(folder.Path);
        var second = new DataFolder(folder.Path, "second", "guest");
        Assert.That(second.DeviceId, Is.Not.EqualTo(first.DeviceId));
        Assert.That(second.Own, Is.Not.EqualTo(first.Own));
        Assert.That(second.Shared, Is.EqualTo(first.Shared));
        Assert.That(new DataFolder(folder.Path).DeviceId, Is.EqualTo(first.DeviceId), "a device keeps its id");
        // Names that are empty, lead out of the folder, or hold a separator, a colon or a space
        // are refused.
        foreach (var name in (string[])["", "..", "a/b", "C:", "a b"])
            Assert.That(() => new DataFolder(folder.Path, name), Throws.ArgumentException, name);
    }

    [Test]
    [UnsupportedOSPlatform("windows")]
    [Platform(Exclude = "Win")]
    public void Only_the_player_can_look_into_his_folder()
    {
        using var folder = new TemporaryFolder();
        File.SetUnixFileMode(folder.Path, (UnixFileMode)0b111_101_101);   // older versions have created the folder with these rights
        _ = new DataFolder(folder.Path);
        // Only the owner's bits are left: octal 755 has become 700.
        Assert.That(File.GetUnixFileMode(folder.Path), Is.EqualTo((UnixFileMode)0b111_000_000));
    }

    [Test]
    public void A_device_stays_itself_when_a_virus_scanner_looks_into_its_files()
    {
        using var folder = new TemporaryFolder();
        var device = new DataFolder(folder.Path);
        // Opened and closed once beforehand, because FileMode.Open below throws for a file that
        // does not exist.
        using (new Settings(device.Own, _ => { })) { }
        // FileShare.None shuts out everyone else. ToList opens both files now; without it they
        // would be opened only when the timer fires.
        var looks = ((string[])["device-id", "in-use"]).Select(name => new FileStream(Path.Combine(device.Own, name), FileMode.Open, FileAccess.ReadWrite, FileShare.None)).ToList();
        // Lets go after 100 milliseconds, so the two openings below succeed only if they outlast
        // the first refusals.
        using var scanner = new Timer(_ => looks.ForEach(look => look.Dispose()), null, 100, Timeout.Infinite);
        Assert.That(new DataFolder(folder.Path).DeviceId, Is.EqualTo(device.DeviceId));
        Assert.That(() => new Settings(device.Own, _ => { }).Dispose(), Throws.Nothing);
    }
}
