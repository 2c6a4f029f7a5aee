namespace Sdk.Ads;

/// <summary>How a request to show an advertisement has ended.</summary>
public enum EResult
{
    UNKNOWN = 0,

    /// <summary>Seen to its end; for a rewarded one: the reward is earned.</summary>
    SHOWN_SUCCESS = 1,

    SHOWN_FAILED = -1,

    /// <summary>The unit is still busy with another request.</summary>
    ALREADY_RUNNING = -2,

    NO_FILLED = -3,
    CUSTOME_CONDITION_FALSE = -4,
    NO_INITIALIZED_SDK = -5,
    WRONG_AD_TYPE = -6,
    WRONG_PLACEMENT_ID = -7,
}
