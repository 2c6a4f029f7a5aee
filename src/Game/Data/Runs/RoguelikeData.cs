namespace Game.Data.Runs;

/// <summary>The trials that the player has chosen in a run up the tower, and what the room before the next floor offers him.</summary>
public sealed class RoguelikeData
{
    public List<int> weaponIds = [];
    public List<TrialType> selectedTrials = [];
    public List<TrialType> entranceTrials = [];

    public static RoguelikeData Default() => new();
}
