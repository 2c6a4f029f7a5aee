namespace Game.Data.Lobby;

/// <summary>Which items were ever acquired, and how often.</summary>
public sealed class CollectionBookData
{
    public List<CollectionItemData> Items = [];

    public static CollectionBookData Default() => new();
}

public sealed class CollectionItemData
{
    public int Id;
    public int Count;

    public static CollectionItemData Default(int id) => new() { Id = id };
}
