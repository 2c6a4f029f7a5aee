namespace Game.Data.Lobby;

/// <summary>The laboratory of older saves.</summary>
public sealed class LaboratoryData
{
    public int studyMasteryId;   // the mastery that is being studied; 0 when there is none
    public List<LaboratoryElementData> list = [];

    public static LaboratoryData Default() => new();
}

public sealed class LaboratoryElementData
{
    public int Id;
    public int Level;

    public static LaboratoryElementData Default(int id) => new() { Id = id, Level = 1 };
}
