namespace Sdk.Consent;

/// <summary>Knows whether the law wants the player to be asked, asks him, and keeps his answer.</summary>
public interface IConsentPlatform
{
    bool CanRequestAds { get; }

    bool IsFormAvailable { get; }

    /// <summary>Brings up to date what it knows, and answers with what went wrong, or null.</summary>
    void Update(ConsentRequest request, Action<string?> done);

    /// <param name="done">Called once the form is closed, or at once when none is needed.</param>
    void ShowFormIfRequired(Action<string?> done);

    /// <summary>Forgets the answer.</summary>
    void Reset();
}

/// <param name="IsUnderAge">For players too young to be asked.</param>
/// <param name="TestDevices">On these everybody counts as living where the form is needed; null in a release.</param>
public readonly record struct ConsentRequest(bool IsUnderAge, IReadOnlyList<string>? TestDevices);
