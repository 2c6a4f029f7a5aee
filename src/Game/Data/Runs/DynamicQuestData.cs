namespace Game.Data.Runs;

/// <summary>The timed quest of a run.</summary>
public sealed class DynamicQuestData
{
    public int Id;           // 0: none
    public float LimitSec;   // seconds left; -1: no limit

    public static DynamicQuestData Default(int id) => new() { Id = id };
}
