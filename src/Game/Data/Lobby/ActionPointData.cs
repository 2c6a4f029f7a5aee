namespace Game.Data.Lobby;

/// <summary>The player's action points: the extra ones, and the moment from which those that grow back are counted.</summary>
public sealed class ActionPointData
{
    public int amount;
    public long checkAt;   // the moment from which the growing points are counted, in ticks

    /// <summary>The points of a new player: as many as can grow back.</summary>
    public static ActionPointData Default()
    {
        var secondsToFull = (double)Configs.Current.GetActionPointRegenSec() * Configs.Current.GetMaxActionPoint();
        // A new save may be made before the server time is known; the computer's clock is near enough.
        var now = DataBase.Current.IsTimeSynced ? DataBase.Current.Now : ServerClock.ToStoredTimeZone(Runtime.Current.Clock.UtcNow);
        return new ActionPointData { checkAt = now.AddSeconds(-secondsToFull).Ticks };
    }
}
