namespace Game.UI.Trials;

/// <summary>One trial of the tower with what it does: the picture of its kind is shown.</summary>
public sealed class UITrialSelector : UIObject
{
    public required Entity STR;
    public required Entity DEX;
    public required Entity INT;
    public required Entity VIT;
    public required Entity LUC;

    public void SetUp(TrialType type)
    {
        STR.SetActive(type == TrialType.STR);
        DEX.SetActive(type == TrialType.DEX);
        INT.SetActive(type == TrialType.INT);
        VIT.SetActive(type == TrialType.VIT);
        LUC.SetActive(type == TrialType.LUC);
    }
}
