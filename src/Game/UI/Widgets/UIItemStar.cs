namespace Game.UI.Widgets;

public sealed class UIItemStar : UIObject
{
    public required Entity star0;
    public required Entity star1;
    public required Entity star2;
    public required Entity star3;
    public required Entity star4;
    public required Entity star5;

    public void SetStar(int count)
    {
        if (count is < 0 or > 5)
            throw new ArgumentException("Unknown star count");
        ReadOnlySpan<Entity> rows = [star0, star1, star2, star3, star4, star5];
        for (var i = 0; i < rows.Length; i++)
            rows[i].SetActive(i == count);
    }

    public void SetUp(int heroId) => SetStar(DataBase.Current.GetLobby().GetHeroDatas().GetHero(heroId).GetStar());
}
