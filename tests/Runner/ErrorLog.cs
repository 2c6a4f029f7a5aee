namespace Tests.Runner;

/// <summary>Listens to the log, and fails the test at its end when there was an error that the test did not expect.</summary>
internal sealed class ErrorLog : IDisposable
{
    private readonly List<string> errors = [];

    public ErrorLog() => Engine.Log.Written += Listen;

    public IReadOnlyList<string> Errors => errors;

    /// <summary>Says that the errors with this text were expected; fails when there was none.</summary>
    public void Expect(string text) =>
        Assert.That(errors.RemoveAll(error => error.Contains(text, StringComparison.Ordinal)), Is.Positive, $"no error with '{text}' was logged");

    /// <summary>Says that errors with one of these texts may have been logged.</summary>
    public void Forget(params string[] texts) => errors.RemoveAll(error => texts.Any(text => error.Contains(text, StringComparison.Ordinal)));

    /// <summary>Says that all errors so far were right. For tests in which things go wrong by chance.</summary>
    public void Forget() => errors.Clear();

    public void Dispose()
    {
        Engine.Log.Written -= Listen;
        // A test that has failed already keeps its own message.
        if (errors.Count > 0 && !TestContext.CurrentContext.Result.Assertions.Any())
            Assert.Fail("Errors were logged:\n" + string.Join('\n', errors));
    }

    private void Listen(Engine.LogEntry entry)
    {
        if (entry.Level == Engine.LogLevel.Error)
            errors.Add($"{entry.Message}\n{entry.StackTrace}");
    }
}
