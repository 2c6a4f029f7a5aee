namespace Game.Tables.Dungeons;

/// <summary>What the entrance of a trial shows about a stage. Read from the stage file of the trials.</summary>
public readonly record struct RowRoguelikeStageInfo(
    int Id,
    string Name, // key of a text
    int RewardItemAmount) : ITableRow
{
    public bool IsValid() => Id > 0;
}

public static class RoguelikeStageInfoQueries
{
    private static readonly RowKey<RowRoguelikeStageInfo, int> byId = new(row => row.Id);

    public static RowRoguelikeStageInfo FindRoguelikeStageInfo(this ITableStore store, int stageId) => store.FindRow(byId, stageId);
}
