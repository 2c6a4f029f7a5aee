namespace Game.Data.Progress;

/// <summary>Reads and changes one entry of the ranking race; empty when there is none.</summary>
public readonly struct BotDataWrapper(BotData? data)
{
    private static readonly TimeSpan onlineTime = TimeSpan.FromMinutes(30);

    private readonly BotData? _data = data;

    public bool IsValid() => _data != null;

    public bool IsPlayer() => _data is { rowId: 0 };

    public int GetRowId() => _data?.rowId ?? 0;

    public int GetCurrentRating() => _data?.currentRating ?? 0;

    public void SetRating(int rating) => _data!.currentRating = rating;

    public void AddRating(int rating) => _data!.currentRating += rating;

    /// <summary>The rating of this entry when the ranking was last shown.</summary>
    public int GetPrevRating() => _data?.prevRating ?? 0;

    public void SetPrevRating(int rating) => _data!.prevRating = rating;

    public int GetRank() => _data?.rank ?? 0;

    /// <summary>For a rival, when its next session ends; for the player, when his rating was last counted.</summary>
    public DateTime GetNextAt() => new(_data?.nextAt ?? 0);

    public void SetNextAt(DateTime at) => _data!.nextAt = at.Ticks;

    public bool IsOnline() =>
        _data is { nextAt: > 0 } && GetNextAt() - DataBase.Current.Now is var left && left >= TimeSpan.Zero && left <= onlineTime;
}
