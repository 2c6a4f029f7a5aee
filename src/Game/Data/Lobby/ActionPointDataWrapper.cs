namespace Game.Data.Lobby;

/// <summary>
/// Reads and spends the points that entering a dungeon costs. Some grow back with time, up to a limit; points from rewards are kept beside
/// them and are spent first.
/// </summary>
public readonly struct ActionPointDataWrapper(ActionPointData data)
{
    private readonly ActionPointData _data = data;

    private static int Most => Configs.Current.GetMaxActionPoint();

    private static int SecondsPerPoint => Configs.Current.GetActionPointRegenSec();

    private long ElapsedSec => (DataBase.Current.Now.Ticks - _data.checkAt) / TimeSpan.TicksPerSecond;

    public int GetActionPoint() => MathUtil.Add(GetRegenerated(), _data.amount);

    public bool IsFull() => GetActionPoint() >= Most;

    public bool HasActionPoint(int cost) => GetActionPoint() >= cost;

    public int GetSecondsToNext() => (int)(SecondsPerPoint - (ElapsedSec % SecondsPerPoint));

    /// <summary>
    /// Adds points. If they are enough to refill those that grow back, they do so first; the rest is kept as extra points. All are extra
    /// points while the time is not known.
    /// </summary>
    public void AddActionPoint(int points)
    {
        var missing = Most - GetRegenerated();
        if (points >= missing && DataBase.Current.IsTimeSynced)
        {
            MoveCheck(-missing);
            points -= missing;
        }
        _data.amount = MathUtil.Add(_data.amount, points);
        DataBase.Current.ReportItem(ItemIds.ActionPoint);
    }

    public void UseActionPoint(int points)
    {
        _data.amount -= points;
        if (_data.amount < 0)
            TakeRegenerated();
        DataBase.Current.ReportItem(ItemIds.ActionPoint);
    }

    private void TakeRegenerated()
    {
        var rest = -_data.amount;
        _data.amount = 0;
        var whenFull = DataBase.Current.Now.Ticks - ((long)Most * SecondsPerPoint * TimeSpan.TicksPerSecond);
        _data.checkAt = Math.Max(_data.checkAt, whenFull);
        MoveCheck(rest);
    }

    private int GetRegenerated() => DataBase.Current.IsTimeSynced ? (int)Math.Min(ElapsedSec / SecondsPerPoint, Most) : 0;

    private void MoveCheck(int points) => _data.checkAt += (long)points * SecondsPerPoint * TimeSpan.TicksPerSecond;
}
