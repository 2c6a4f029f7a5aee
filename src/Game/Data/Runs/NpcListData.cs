namespace Game.Data.Runs;

/// <summary>The rooms of this stage whose weapon roulette has been used.</summary>
public sealed class NpcListData
{
    public List<NpcData> npcs = [];

    public static NpcListData Default() => new();

    public NpcData GetOrAdd(int x, int y)
    {
        var npc = npcs.Find(npc => npc.x == x && npc.y == y);
        if (npc == null)
            npcs.Add(npc = new NpcData { x = x, y = y });
        return npc;
    }
}

public sealed class NpcData
{
    public int x;
    public int y;
    public int state;   // 0 while the roulette can still be used, 1 afterwards
}
