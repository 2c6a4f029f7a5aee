namespace Evening;

/// <summary>A frame that was measured. Times are in milliseconds.</summary>
internal sealed record Frame(double Second, double Time, bool IsCovered, string Cause, string Place, string Details);
