namespace Sdk.Ads;

/// <summary>The result of a request to show an advertisement.</summary>
public enum EResult
{
    UNKNOWN = 0,

    /// <summary>The player has seen the advertisement to its end; for a rewarded one he has earned the reward.</summary>
    SHOWN_SUCCESS = 1,

    SHOWN_FAILED = -1,

    ALREADY_RUNNING = -2,

    NO_FILLED = -3,
    CUSTOME_CONDITION_FALSE = -4,
    NO_INITIALIZED_SDK = -5,
    WRONG_AD_TYPE = -6,
    WRONG_PLACEMENT_ID = -7,
}
