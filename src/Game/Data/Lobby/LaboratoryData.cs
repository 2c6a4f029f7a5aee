namespace Game.Data.Lobby;

/// <summary>The laboratory of older saves.</summary>
public sealed class LaboratoryData
{
    public int studyMasteryId;   // above 0: a study is going on
    public List<LaboratoryElementData> list = [];

    public static LaboratoryData Default() => new();
}

public sealed class LaboratoryElementData
{
    public int Id;
    public int Level;

    public static LaboratoryElementData Default(int id) => new() { Id = id, Level = 1 };
}
