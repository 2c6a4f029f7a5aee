namespace Game.UI.Widgets;

public sealed class UIGrade : UIObject
{
    public required Entity gradeNone;
    public required Entity gradeC;
    public required Entity gradeB;
    public required Entity gradeA;
    public required Entity gradeS;
    public required Entity gradeSS;

    public void SetGrade(ItemGrade grade)
    {
        if (!Enum.IsDefined(grade))
            throw new ArgumentOutOfRangeException(nameof(grade), grade, null);
        gradeNone.SetActive(grade == ItemGrade.None);
        gradeC.SetActive(grade == ItemGrade.C);
        gradeB.SetActive(grade == ItemGrade.B);
        gradeA.SetActive(grade == ItemGrade.A);
        gradeS.SetActive(grade == ItemGrade.S);
        gradeSS.SetActive(grade == ItemGrade.SS);
    }
}
