namespace Game.Data.Lobby;

/// <summary>Reads the laboratory of older saves. Nothing starts a study or raises a level any more.</summary>
public sealed class LaboratoryDataWrapper(LaboratoryData data)
{
    private readonly LaboratoryData _data = data;

    public int GetStudyMasteryId() => _data.studyMasteryId;

    public bool IsStudying() => GetStudyMasteryId() > 0;

    public LaboratoryElementDataWrapper GetElement(int id) =>
        new(_data.list.FindOrAdd(element => element.Id == id, () => LaboratoryElementData.Default(id)));
}

public sealed class LaboratoryElementDataWrapper(LaboratoryElementData data)
{
    private readonly LaboratoryElementData _data = data;

    public int GetLevel() => _data.Level;
}
