using System.Globalization;
using NUnit.Framework.Api;
using NUnit.Framework.Interfaces;
using NUnit.Framework.Internal;

namespace Tests.Runner;

/// <summary>
/// Runs the tests of this program side by side with other processes that were started in the same way. Each takes the next tests that no other has
/// taken, until none is left. Threads would not do, because a process can only run one game.
/// </summary>
internal sealed class TestShare : TestFilter, ITestListener
{
    private readonly string folder;
    private readonly StreamWriter results;
    private HashSet<ITest> taken = [];

    /// <param name="folder">the folder in which the processes mark the tests that they take, and list how each begins and ends</param>
    private TestShare(string folder)
    {
        this.folder = folder;
        results = new StreamWriter(Path.Combine(folder, $"{Environment.ProcessId}.results")) { AutoFlush = true };
    }

    /// <param name="arguments">the folder, and <c>--quick</c> to leave out slow tests</param>
    public static void Run(string[] arguments)
    {
        if (arguments is not [var folder, ..] || !Directory.Exists(folder))
        {
            Console.Error.WriteLine("./test runs all tests. Some of them: dotnet test tests/Game.Tests --filter ShopTests");
            Environment.ExitCode = 2;
            return;
        }
        Environment.SetEnvironmentVariable("DOTNET_TieredCompilation", null);   // not for programs that a test starts, because they run only for a moment
        var share = new TestShare(folder);
        var runner = new NUnitTestAssemblyRunner(new DefaultTestAssemblyBuilder());
        var all = runner.Load(typeof(TestShare).Assembly, new Dictionary<string, object> { ["NumberOfTestWorkers"] = 0 });
        var quick = arguments.Contains("--quick");
        // Slow tests are taken first and one by one, so that no process has to wait for them at the end.
        var parts = FindTests(all).Where(test => !quick || !IsSlow(test)).GroupBy(test => IsSlow(test) ? test.Id : test.ClassName)
            .OrderByDescending(part => IsSlow(part.First())).ThenByDescending(part => part.Count());
        foreach (var part in parts)
        {
            if (share.Take([.. part]))
                runner.Run(share, share);
        }
        share.Write("Complete", 0, "");   // a process that was broken off does not write this
        Environment.Exit(0);   // ends the process even if a test has left something running
    }

    public override bool Match(ITest test) => taken.Contains(test);

    public override TNode AddToXml(TNode parentNode, bool recursive) => parentNode.AddElement("share");

    public void TestStarted(ITest test)
    {
        if (!test.IsSuite)
            Write("Begun", 0, test.FullName);
    }

    public void TestFinished(ITestResult result)
    {
        var outcome = result.ResultState;
        // Of a suite, only a failure of its own counts, such as one in its last step.
        if (result.Test.IsSuite && (outcome.Status != TestStatus.Failed || outcome.Site != FailureSite.TearDown))
            return;
        Write(outcome.Status.ToString(), result.Duration, result.FullName);
        if (outcome.Status == TestStatus.Failed)
            Console.WriteLine($"  Failed {result.FullName} [{result.Duration:0.0} s] {result.Message.Trim()}\n{result.StackTrace}\n{result.Output}");
    }

    public void TestOutput(TestOutput output) { }

    public void SendMessage(TestMessage message) { }

    private bool Take(HashSet<ITest> tests)
    {
        taken = tests;
        try
        {
            File.Open(Path.Combine(folder, tests.First().Id), FileMode.CreateNew).Dispose();
            return true;
        }
        catch (IOException)
        {
            return false;   // another process has taken the test
        }
    }

    private void Write(string what, double seconds, string name) =>
        results.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{what}\t{seconds:0.000}\t{name}"));

    private static IEnumerable<ITest> FindTests(ITest test) => test.IsSuite ? test.Tests.SelectMany(FindTests) : [test];

    private static bool IsSlow(ITest? test) => test != null && (test.Properties["Category"].Contains("Slow") || IsSlow(test.Parent));
}
