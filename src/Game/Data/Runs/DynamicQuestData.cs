namespace Game.Data.Runs;

/// <summary>The timed quest of a run.</summary>
public sealed class DynamicQuestData
{
    public int Id;           // 0: none
    public float LimitSec;   // the seconds left for the quest; -1 without a limit

    public static DynamicQuestData Default(int id) => new() { Id = id };
}
