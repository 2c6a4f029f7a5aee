namespace Game.UI.Widgets;

/// <summary>Shows the stars of things that differ in how many they can have. There is a row for each such number, of which one is visible.</summary>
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
