namespace Game.Data.Runs;

/// <summary>The chests opened in this stage.</summary>
public sealed class ChestData
{
    public List<ChestStateData> chestStateDatas = [];

    public static ChestData Default() => new();
}

public sealed class ChestStateData
{
    public int posX;
    public int posY;
    public int id;
}
