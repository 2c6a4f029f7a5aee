namespace Game.Data.Progress;

/// <summary>The rank that unlocks contents and levels.</summary>
public sealed class OperationRankData
{
    public int Level = 1;

    public static OperationRankData Default() => new();
}
