namespace Game.Data.Progress;

/// <summary>Runs the race against made-up rivals.</summary>
public readonly struct RankingDataWrapper(RankingData data)
{
    private readonly RankingData _data = data;
}
