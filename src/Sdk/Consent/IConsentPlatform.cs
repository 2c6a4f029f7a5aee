namespace Sdk.Consent;

/// <summary>Knows whether the law wants the player to be asked, asks him, and keeps his answer.</summary>
public interface IConsentPlatform
{
    ConsentStatus Status { get; }

    bool CanRequestAds { get; }

    bool IsFormAvailable { get; }

    /// <summary>Whether the player must always be able to change his answer.</summary>
    PrivacyOptionsRequirementStatus PrivacyOptions { get; }

    /// <summary>Brings up to date what it knows, and answers with what went wrong, or null.</summary>
    void Update(ConsentRequest request, Action<string?> done);

    /// <param name="done">Called once the form is closed, or at once when none is needed.</param>
    void ShowFormIfRequired(Action<string?> done);

    /// <summary>Also for a player who has answered already.</summary>
    void ShowForm(Action<string?> done);

    /// <summary>Forgets the answer.</summary>
    void Reset();
}

public enum ConsentStatus
{
    Unknown = 0,
    NotRequired = 1,
    Required = 2,
    Obtained = 3,
}

public enum PrivacyOptionsRequirementStatus
{
    Unknown = 0,
    NotRequired = 1,
    Required = 2,
}

/// <param name="IsUnderAge">For players too young to be asked.</param>
/// <param name="TestDevices">On these everybody counts as living where the form is needed; null in a release.</param>
public readonly record struct ConsentRequest(bool IsUnderAge, IReadOnlyList<string>? TestDevices);
