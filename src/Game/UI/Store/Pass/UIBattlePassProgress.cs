using System.Globalization;
using Engine.UI;

namespace Game.UI.Store.Pass;

public sealed class UIBattlePassProgress : UIObject
{
    public required Text stepText;
    public required Text progressText;
    public required Image bar;

    public void SetUp()
    {
        var data = DataBase.Current;
        StoreBattlePassQueries.GetStepByExp(data.Tables, data.GetStore().GetStoreBattlePass().GetExp(), out var step, out var points, out var needed);
        stepText.Content = step.ToString(CultureInfo.InvariantCulture);
        progressText.Content = needed < 1 ? RowText.GetText("Level_Last").ToUpperInvariant() : $"{points}/{needed}";
        bar.FillAmount = needed < 1 ? 1 : (float)points / needed;
    }
}
