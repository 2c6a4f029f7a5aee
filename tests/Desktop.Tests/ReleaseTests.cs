using System.Diagnostics;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Runtime.Loader;

namespace Desktop.Tests;

/// <summary>The program that players get. Building it takes long, so this is one of the long tests.</summary>
public sealed class ReleaseTests
{
    [Test]
    public void Nothing_that_is_for_testers_can_be_reached()
    {
        if (!TestRun.IsLong)
            Assert.Ignore("./test --long builds the release");
        var root = Path.GetFullPath(Path.Combine(new Engine.RuntimeOptions().ContentFolder, ".."));
        using var build = Process.Start(new ProcessStartInfo("dotnet", ["build", "src/Desktop", "-c", "Release", "-v", "quiet", "-nodeReuse:false"]) { WorkingDirectory = root })!;
        build.WaitForExit();
        Assert.That(build.ExitCode, Is.Zero);

        var program = Path.Combine(root, "artifacts", "bin", "Desktop", "release");
        Assert.That(File.Exists(Path.Combine(program, "Testers.dll")), Is.False);
        using var file = File.OpenRead(Path.Combine(program, "Kova.dll"));
        using var reader = new PEReader(file);
        var code = reader.GetMetadataReader();
        Assert.That(code.AssemblyReferences.Select(one => code.GetString(code.GetAssemblyReference(one).Name)), Has.Member("Game").And.No.Member("Testers"));
        Assert.That(code.MemberReferences.Select(one => code.GetString(code.GetMemberReference(one).Name)), Has.Member("set_DataFolder").And.No.Member("set_IsForTesters"));
        // The panels behind the function keys ask for this.
        var engine = new AssemblyLoadContext("release").LoadFromAssemblyPath(Path.Combine(program, "Engine.dll"));
        dynamic options = Activator.CreateInstance(engine.GetType("Engine.RuntimeOptions")!)!;
        Assert.That((bool)options.IsForTesters, Is.False);
    }
}
