namespace Tests.Runner;

/// <summary>How the tests were asked for.</summary>
internal static class TestRun
{
    /// <summary>With <c>--long</c>: thousands of seeds, hundreds of runs.</summary>
    public static bool IsLong { get; } = Environment.GetEnvironmentVariable("KOVA_LONG_TESTS") != null;
}
