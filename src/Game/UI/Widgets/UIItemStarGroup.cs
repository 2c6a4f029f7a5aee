namespace Game.UI.Widgets;

/// <summary>Stars out of a number that differs from thing to thing: one row for each number.</summary>
public sealed class UIItemStarGroup : UIObject
{
    public List<UIItemStar> stars = [];

    public void SetUp(int count, int max)
    {
        for (var i = 0; i < stars.Count; i++)
        {
            if (i + 1 != max)
            {
                stars[i].Close();
                continue;
            }
            stars[i].Open();
            stars[i].SetStar(count);
        }
    }
}
