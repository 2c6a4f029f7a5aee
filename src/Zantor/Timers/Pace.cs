namespace Zantor.Timers;

/// <summary>Lets what is asked for in every frame happen only every few seconds, in real time.</summary>
public struct Pace
{
    private double nextTime;

    /// <summary>True when the time has come, which then counts anew.</summary>
    public bool IsDue(float everySec)
    {
        var now = Runtime.Current.Clock.RealTime;
        if (now < nextTime)
            return false;
        nextTime = now + everySec;
        return true;
    }

    /// <summary>Makes it due at once.</summary>
    public void Hurry() => nextTime = 0;
}
