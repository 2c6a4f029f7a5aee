namespace Game.Tables.Dungeons;

/// <summary>The three stars of a dungeon and their rewards.</summary>
public readonly record struct RowStar(
    int Id, // dungeon
    int StarSec, // time limit of the timed star
    int Reward1, int Reward2, int Reward3, // drop groups
    bool Focus) : ITableRow
{
    public bool IsValid() => Id > 0;
}
