namespace Game.UI.Widgets;

/// <summary>Stars for things that have different numbers of them, with a row for each number.</summary>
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
