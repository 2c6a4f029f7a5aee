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
        return new ActionPointData { checkAt = DataBase.Current.Now.AddSeconds(-secondsToFull).Ticks };
    }
}
