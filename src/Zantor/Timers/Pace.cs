namespace Zantor.Timers;

/// <summary>Limits something that is called in every frame to once in so many seconds of real time.</summary>
public struct Pace
{
    private double nextTime;

    /// <summary>Returns true when enough time has passed since it last did so.</summary>
    public bool IsDue(float everySec)
    {
        var now = Runtime.Current.Clock.RealTime;
        if (now < nextTime)
            return false;
        nextTime = now + everySec;
        return true;
    }

    /// <summary>Makes the next call of <see cref="IsDue"/> true.</summary>
    public void Hurry() => nextTime = 0;
}
