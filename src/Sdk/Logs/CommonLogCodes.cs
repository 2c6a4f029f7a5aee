namespace Sdk.Logs;

/// <summary>The kinds of logs that the collector accepts.</summary>
public static class CommonLogCodes
{
    public const string Access = "E_ACCESS";
    public const string UserPay = "E_USER_PAY";
    public const string Register = "E_REGISTER";
    public const string Stats = "E_STATS";
    public const string UserAction = "E_USER_ACTION";

    public static bool Has(string? code) => code is Access or UserPay or Register or Stats or UserAction;
}
