namespace Game.UI.Widgets;

public sealed class UITrialIcon : UIObject
{
    public required Entity iconSTR;
    public required Entity iconDEX;
    public required Entity iconINT;
    public required Entity iconVIT;
    public required Entity iconLUC;

    public void SetUp(TrialType type)
    {
        iconSTR.SetActive(type == TrialType.STR);
        iconDEX.SetActive(type == TrialType.DEX);
        iconINT.SetActive(type == TrialType.INT);
        iconVIT.SetActive(type == TrialType.VIT);
        iconLUC.SetActive(type == TrialType.LUC);
    }
}
