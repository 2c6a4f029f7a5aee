namespace Game.Data.Progress;

/// <summary>The race of the player against made-up rivals.</summary>
public sealed class RankingData
{
    public int id;       // 0: no race
    public int start;    // rating at the start
    public int goal;     // rating that ends the race
    public int growth;
    public List<BotData> bots = [];   // the first entry is the player
    public bool hold;    // the race has ended, and no new one begins until released
    public int changeRank;

    public static RankingData Default() => new();

    public void Reset()
    {
        id = start = goal = growth = changeRank = 0;
        bots.Clear();
        hold = false;
    }
}

public sealed class BotData
{
    public string nickname = "";
    public int rowId;        // 0: the player
    public int currentRating;
    public int prevRating;   // the rating of this entry when the ranking was last shown
    public int rank;         // 0 until the first ranking
    public long nextAt;      // ticks of the next growth; 0: not planned

    public static BotData Default(string nickname, int rowId) => new() { nickname = nickname, rowId = rowId };
}
