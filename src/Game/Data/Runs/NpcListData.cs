namespace Game.Data.Runs;

/// <summary>For the rooms of this stage, whether the wheel at which the hero wins or improves a weapon has been turned.</summary>
public sealed class NpcListData
{
    public List<NpcData> npcs = [];

    public static NpcListData Default() => new();

    public NpcData GetOrAdd(int x, int y) =>
        npcs.FindOrAdd(npc => npc.x == x && npc.y == y, () => new NpcData { x = x, y = y });
}

public sealed class NpcData
{
    public int x;
    public int y;
    public int state;   // 0 while the weapon wheel of the room can still be turned, 1 afterwards
}
