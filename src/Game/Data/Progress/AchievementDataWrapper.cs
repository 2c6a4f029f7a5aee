namespace Game.Data.Progress;

/// <summary>Reads and changes the achievements.</summary>
public readonly struct AchievementDataWrapper(AchievementData data)
{
    private readonly AchievementData _data = data;
}
