namespace Sdk.Consent;

/// <summary>Knows whether the law requires the player's consent, asks for it, and stores the answer.</summary>
public interface IConsentPlatform
{
    ConsentStatus Status { get; }

    bool CanRequestAds { get; }

    bool IsFormAvailable { get; }

    /// <summary>Whether the player must always be able to change his answer.</summary>
    PrivacyOptionsRequirementStatus PrivacyOptions { get; }

    /// <summary>Updates the status, and passes on an error message, or null.</summary>
    void Update(ConsentRequest request, Action<string?> done);

    /// <param name="done">called when the form is closed, or at once when none is needed</param>
    void ShowFormIfRequired(Action<string?> done);

    /// <summary>Shows the form even if the player has already answered.</summary>
    void ShowForm(Action<string?> done);

    /// <summary>Deletes the stored answer.</summary>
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

/// <param name="IsUnderAge">for players who are too young to be asked</param>
/// <param name="TestDevices">devices that are treated as if the form were required; null in a release</param>
public readonly record struct ConsentRequest(bool IsUnderAge, IReadOnlyList<string>? TestDevices);
