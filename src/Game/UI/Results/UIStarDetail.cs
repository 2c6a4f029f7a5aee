namespace Game.UI.Results;

/// <summary>The conditions for the three stars of a dungeon, and which of them the player has.</summary>
public sealed class UIStarDetail : UIObject
{
    public required Entity star1;
    public required Entity star2;
    public required Entity star3;

    public void SetUp(int dungeonId)
    {
        var stars = DataBase.Current.GetWorldMap().GetDungeonStar(dungeonId);
        star1.SetActive(stars.HasStar1());
        star2.SetActive(stars.HasStar2());
        star3.SetActive(stars.HasStar3());
    }
}
