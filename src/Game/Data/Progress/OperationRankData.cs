namespace Game.Data.Progress;

/// <summary>The rank of the base camp, which unlocks parts of the game and higher levels.</summary>
public sealed class OperationRankData
{
    public int Level = 1;

    public static OperationRankData Default() => new();
}
