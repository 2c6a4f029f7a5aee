using Engine.UI;

namespace Game.UI.Common;

/// <summary>Shows how much stronger or weaker the player has become.</summary>
public sealed class UIToastCombatRate : UIObject
{
    private static readonly Color stronger = Color.Parse("#95d84a");
    private static readonly Color weaker = Color.Parse("#ff9a8a");

    public required Text txtCombatRate;
    public required Text txtDelta;
    public required Entity up;
    public required Entity down;

    public void SetUp(int prev, int combatRate)
    {
        var delta = combatRate - prev;
        txtCombatRate.Content = combatRate.ToString(NumberFormat.Culture);
        txtDelta.Content = Math.Abs(delta).ToString(NumberFormat.Culture);
        txtDelta.Color = delta >= 0 ? stronger : weaker;
        up.SetActive(delta >= 0);
        down.SetActive(delta < 0);
    }
}
