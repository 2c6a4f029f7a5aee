namespace Game.Data.Lobby;

/// <summary>Reads and changes what was ever acquired.</summary>
public sealed class CollectionBookDataWrapper(CollectionBookData data)
{
    private readonly CollectionBookData _data = data;
}
