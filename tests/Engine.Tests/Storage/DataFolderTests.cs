using System.Runtime.Versioning;
using Engine.Storage;

namespace Engine.Tests.Storage;

public sealed class DataFolderTests
{
    [Test]
    public void Profiles_are_devices_of_their_own()
    {
        var root = Directory.CreateTempSubdirectory("kova-folders").FullName;
        var first = new DataFolder(root);
        var second = new DataFolder(root, "second", "guest");
        Assert.That(second.DeviceId, Is.Not.EqualTo(first.DeviceId));
        Assert.That(second.Own, Is.Not.EqualTo(first.Own));
        Assert.That(second.Shared, Is.EqualTo(first.Shared));
        Assert.That(new DataFolder(root).DeviceId, Is.EqualTo(first.DeviceId), "a device keeps its id");
        foreach (var name in (string[])["", "..", "a/b", "C:", "a b"])
            Assert.That(() => new DataFolder(root, name), Throws.ArgumentException, name);
        Directory.Delete(root, recursive: true);
    }

    [Test]
    [UnsupportedOSPlatform("windows")]
    [Platform(Exclude = "Win")]
    public void Only_the_player_can_look_into_his_folder()
    {
        var root = Directory.CreateTempSubdirectory("kova-folders").FullName;
        File.SetUnixFileMode(root, (UnixFileMode)0b111_101_101);   // older versions have created the folder with these rights
        _ = new DataFolder(root);
        Assert.That(File.GetUnixFileMode(root), Is.EqualTo((UnixFileMode)0b111_000_000));
        Directory.Delete(root, recursive: true);
    }

    [Test]
    public void A_device_stays_itself_when_a_virus_scanner_looks_into_its_files()
    {
        var root = Directory.CreateTempSubdirectory("kova-folders").FullName;
        var device = new DataFolder(root);
        using (new Settings(device.Own, _ => { })) { }
        var looks = ((string[])["device-id", "in-use"]).Select(name => new FileStream(Path.Combine(device.Own, name), FileMode.Open, FileAccess.ReadWrite, FileShare.None)).ToList();
        using var scanner = new Timer(_ => looks.ForEach(look => look.Dispose()), null, 100, Timeout.Infinite);
        Assert.That(new DataFolder(root).DeviceId, Is.EqualTo(device.DeviceId));
        Assert.That(() => new Settings(device.Own, _ => { }).Dispose(), Throws.Nothing);
        Directory.Delete(root, recursive: true);
    }
}
