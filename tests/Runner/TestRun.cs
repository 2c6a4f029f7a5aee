// Tests compare texts in the same way on every system. A Thai one skips punctuation, and so finds "[[" everywhere.
[assembly: SetCulture("")]

// The game speaks English in tests, whatever the computer speaks.
[assembly: SetUICulture("")]

// No test finds in the fields of its class what another one has left there.
[assembly: FixtureLifeCycle(LifeCycle.InstancePerTestCase)]

namespace Tests.Runner;

/// <summary>The options with which the tests were started.</summary>
internal static class TestRun
{
    /// <summary>Whether the tests play thousands of seeds and hundreds of runs, as <c>--long</c> asks for.</summary>
    public static bool IsLong { get; } = Environment.GetEnvironmentVariable("KOVA_LONG_TESTS") != null;
}
