namespace Game.Data.WorldMap;

public sealed class DungeonStarData
{
    public int DungeonId;
    public bool Star1;
    public bool Star2;
    public bool Star3;
    public int RecordSec;   // the best time in seconds; 0 while there is none
    public bool Rewarded1;
    public bool Rewarded2;
    public bool Rewarded3;

    public static DungeonStarData Default(int dungeonId) => new() { DungeonId = dungeonId };
}
