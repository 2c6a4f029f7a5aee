using Engine.UI;

namespace Game.UI.Tower;

/// <summary>The level of a trial on this climb.</summary>
public sealed class UITrial : UIObject
{
    private const int MostCounted = 3;

    public required Text trialCount;

    public void SetUp(TrialType type)
    {
        var taken = DataBase.Current.GetDungeon().GetRoguelike().CountSelectedTrial(type);
        trialCount.Content = taken > MostCounted ? RowText.GetText("Trial_Last") : NumberFormat.FormatLevel(taken + 1);
    }
}
