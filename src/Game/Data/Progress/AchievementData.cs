/*
 * Saves one step per achievement id; AchievementDataWrapper adds a record on first request.
 */
namespace Game.Data.Progress;

/// <summary>The step reached in each achievement.</summary>
public sealed class AchievementData
{
    public List<AchievementInfoData> achievements = [];

    public static AchievementData Default() => new();
}

public sealed class AchievementInfoData
{
    public int id;
    public int step;

    /// <summary>
    /// Steps count from 1, not 0.
    /// </summary>
    public static AchievementInfoData Default(int id) => new() { id = id, step = 1 };
}
