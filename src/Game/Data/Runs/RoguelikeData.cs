namespace Game.Data.Runs;

/// <summary>The trials of a roguelike run and what its ready room offers.</summary>
public sealed class RoguelikeData
{
    public List<int> weaponIds = [];
    public List<TrialType> selectedTrials = [];
    public List<TrialType> entranceTrials = [];

    public static RoguelikeData Default() => new();
}
