namespace Game.UI.Tower;

/// <summary>Shows a trial of the tower and its effects, with a picture for each kind of trial.</summary>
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
