namespace Game.Tables.Rooms;

/// <summary>A part of the base camp that is seen at a level of the camp.</summary>
public readonly record struct RowBaseCampLayer(
    int Level,
    string Layer) : ITableRow // name of the object in the lobby scene
{
    public bool IsValid() => Level > 0;
}
