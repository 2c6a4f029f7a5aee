namespace Game.Data.Lobby;

/// <summary>Stored extra points, and the moment from which the growing part counts.</summary>
public sealed class ActionPointData
{
    public int amount;
    public long checkAt;   // ticks

    /// <summary>Starts full.</summary>
    public static ActionPointData Default()
    {
        var secondsToFull = (double)Configs.Current.GetActionPointRegenSec() * Configs.Current.GetMaxActionPoint();
        // The first save may be made before the time is known; the computer's is near enough.
        var now = DataBase.Current.IsTimeSynced ? DataBase.Current.Now : ServerClock.ToStoredTimeZone(Runtime.Current.Clock.UtcNow);
        return new ActionPointData { checkAt = now.AddSeconds(-secondsToFull).Ticks };
    }
}
