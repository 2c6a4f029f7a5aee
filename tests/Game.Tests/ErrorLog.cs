namespace Game.Tests;

/// <summary>Listens to the log. At its end it fails the test when an error was logged that the test did not expect.</summary>
public sealed class ErrorLog : IDisposable
{
    private readonly List<string> errors = [];

    public ErrorLog() => Log.Written += Listen;

    public IReadOnlyList<string> Errors => errors;

    /// <summary>Says that errors with this text were right; fails when there was none.</summary>
    public void Expect(string text) =>
        Assert.That(errors.RemoveAll(error => error.Contains(text, StringComparison.Ordinal)), Is.Positive, $"no error with '{text}' was logged");

    /// <summary>Says that errors with these texts may come.</summary>
    public void Forget(params string[] texts) => errors.RemoveAll(error => texts.Any(text => error.Contains(text, StringComparison.Ordinal)));

    /// <summary>For tests in which things go wrong by chance: whatever was logged so far was right.</summary>
    public void Forget() => errors.Clear();

    public void Dispose()
    {
        Log.Written -= Listen;
        // A test that has failed already keeps its own message.
        if (errors.Count > 0 && !TestContext.CurrentContext.Result.Assertions.Any())
            Assert.Fail("Errors were logged:\n" + string.Join('\n', errors));
    }

    private void Listen(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error)
            errors.Add($"{entry.Message}\n{entry.StackTrace}");
    }
}
