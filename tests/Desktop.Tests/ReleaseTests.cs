using System.Diagnostics;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Runtime.Loader;
using System.Text.RegularExpressions;

namespace Desktop.Tests;

/// <summary>The program that players get. Building it takes long, so this is one of the long tests.</summary>
public sealed class ReleaseTests
{
    private static string program = "";

    [OneTimeSetUp]
    public static void Publish()
    {
        if (!TestRun.IsLong)
            Assert.Ignore("./test --long builds the release");
        var root = Path.GetFullPath(Path.Combine(new Engine.RuntimeOptions().ContentFolder, ".."));
        using var build = Process.Start(new ProcessStartInfo("dotnet", ["publish", "src/Desktop", "-c", "Release", "-v", "quiet", "-nodeReuse:false"]) { WorkingDirectory = root })!;
        build.WaitForExit();
        Assert.That(build.ExitCode, Is.Zero);
        program = Path.Combine(root, "artifacts", "publish", "Desktop", "release");
    }

    [Test]
    public void It_brings_its_font_and_the_notices_of_others_and_nothing_for_debuggers()
    {
        var files = Directory.GetFiles(program, "*", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(program, file)).ToList();
        Assert.That(files, Has.Member(Path.Combine("content", "fonts", "NotoSansCJK-Bold.ttc")).And.None.EndsWith(".pdb"));
        Assert.That(files, Has.Some.Matches("notices.*sdl.*LICENSE").And.Some.Matches("notices.*CJK"));
        var named = files.Where(file => file.EndsWith(".nuspec", StringComparison.Ordinal))
            .Select(file => Regex.Match(File.ReadAllText(Path.Combine(program, file)), "<license type=\"expression\">(.+)</license>"))
            .Where(licence => licence.Success)
            .Select(licence => Path.Combine("notices", licence.Groups[1].Value + ".txt")).Distinct();
        Assert.That(files, Is.SupersetOf(named), "the texts of licences that packages only name");
    }

    [Test]
    public void Nothing_that_is_for_testers_can_be_reached()
    {
        Assert.That(File.Exists(Path.Combine(program, "Testers.dll")), Is.False);
        using var file = File.OpenRead(Path.Combine(program, "Kova.dll"));
        using var reader = new PEReader(file);
        var code = reader.GetMetadataReader();
        Assert.That(code.AssemblyReferences.Select(one => code.GetString(code.GetAssemblyReference(one).Name)), Has.Member("Game").And.No.Member("Testers"));
        Assert.That(code.MemberReferences.Select(one => code.GetString(code.GetMemberReference(one).Name)), Has.Member("set_DataFolder").And.No.Member("set_IsForTesters"));
        // The panels behind the function keys only open when this option is set.
        // Only a context that can be unloaded leaves out the code that was compiled ahead, which would also run in the tests that follow.
        var engine = new AssemblyLoadContext("release", isCollectible: true).LoadFromAssemblyPath(Path.Combine(program, "Engine.dll"));
        dynamic options = Activator.CreateInstance(engine.GetType("Engine.RuntimeOptions")!)!;
        Assert.That((bool)options.IsForTesters, Is.False);
    }
}
