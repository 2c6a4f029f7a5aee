using Engine.UI;
using Game.Stats;

namespace Game.UI.Lobby.Camp.Ranks;

/// <summary>The conditions for the next rank of the camp, and which of them are met. Hidden at the last rank.</summary>
public sealed class UIOperationRankCondition : UIObject
{
    public bool isSimple;   // whether the texts are left out and only the numbers are shown
    public required Text level;
    public required Text conditionDungeon;
    public required Text conditionStar;
    public required Text conditionCombat;
    public required Toggle checkDungeon;
    public required Toggle checkStar;
    public required Toggle checkCombat;

    protected override void Init()
    {
        // The player cannot change these toggles, which only show what is met. Taps go to whatever lies below them.
        foreach (var check in (ReadOnlySpan<Toggle>)[checkDungeon, checkStar, checkCombat])
            check.Entity.GetOrAdd<CanvasGroup>().TakesTouches = false;
    }

    public void SetUp(int rank)
    {
        var data = DataBase.Current;
        var row = data.Tables.FindOperationRank(rank);
        if (!row.IsValid())
        {
            Close();
            return;
        }
        Open();
        var (top, stars) = (data.GetRecord().GetRecord(RecordType.TopDungeon, 0), data.GetRecord().GetRecord(RecordType.StarCount, 0));
        var power = this.GetCombatRate()?.CurrentCombatRate ?? 0;
        var nextLevel = NumberFormat.FormatLevel(rank + 1);
        level.Content = isSimple ? nextLevel : RowText.GetText("OperationRank_Condition_Level", nextLevel);
        Show(conditionDungeon, checkDungeon, "OperationRank_Condition_Dungeon", RowText.GetWorldMapName(top), RowText.GetWorldMapName(row.Dungeon), top >= row.Dungeon);
        Show(conditionStar, checkStar, "OperationRank_Condition_Star", $"{stars}", $"{row.Star}", stars >= row.Star);
        Show(conditionCombat, checkCombat, "OperationRank_Condition_Combat", $"{power}", $"{row.Combat}", power >= row.Combat);
    }

    private void Show(Text text, Toggle check, string key, string have, string need, bool isMet)
    {
        var pattern = need == "0" ? "{Value}" : isSimple ? "{Value}/{Max}" : RowText.GetText(key);   // "412/0" would only puzzle the player
        text.Content = pattern
            .Replace("{Value}", $"<color={(isMet ? "blue" : "red")}>{have}</color>", StringComparison.Ordinal)
            .Replace("{Max}", need, StringComparison.Ordinal);
        check.IsOn = isMet;
    }
}
