namespace Game.Services.Tracking;

/// <summary>Reports to the analytics of the cloud services.</summary>
public sealed class AFirebase : Tracker
{
    /// <summary>Tells the analytics which kind of player this is, for all reports that follow.</summary>
    public static void SetUserSegment(string segment) { }
}
