namespace Game.UI.Widgets;

/// <summary>The frame that tells an item's grade.</summary>
public sealed class UIGrade : UIObject
{
    public List<Entity> gradeNone = [];
    public List<Entity> gradeC = [];
    public List<Entity> gradeB = [];
    public List<Entity> gradeA = [];
    public List<Entity> gradeS = [];
    public List<Entity> gradeSS = [];

    public void SetGrade(ItemGrade grade)
    {
        if (!Enum.IsDefined(grade))
            throw new ArgumentOutOfRangeException(nameof(grade), grade, null);
        Show(gradeNone, grade == ItemGrade.None);
        Show(gradeC, grade == ItemGrade.C);
        Show(gradeB, grade == ItemGrade.B);
        Show(gradeA, grade == ItemGrade.A);
        Show(gradeS, grade == ItemGrade.S);
        Show(gradeSS, grade == ItemGrade.SS);
    }

    private static void Show(List<Entity> frames, bool isShown)
    {
        foreach (var frame in frames)
            frame.SetActive(isShown);
    }
}
