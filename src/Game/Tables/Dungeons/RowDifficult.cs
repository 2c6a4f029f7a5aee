namespace Game.Tables.Dungeons;

/// <summary>
/// What a single stage adds to the factors by which its dungeon makes monsters and traps stronger. Read from the stage files, like <see
/// cref="Rooms.RowStage"/>.
/// </summary>
public readonly record struct RowDifficult(
    int Id, // id of the stage
    float DamageUp, float HealthUp, float TrapDamageUp) : ITableRow // fractions: 0.1 adds a tenth
{
    public bool IsValid() => Id > 0;
}

public static class DifficultQueries
{
    private static readonly RowKey<RowDifficult, int> byId = new(row => row.Id);

    public static RowDifficult FindDifficult(this ITableStore store, int stageId) => store.FindRow(byId, stageId);
}
