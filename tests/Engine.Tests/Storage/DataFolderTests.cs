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
}
