using Engine.UI;
using Game.UI.Items;

namespace Game.UI.Lobby.Entry;

/// <summary>The three stars of a dungeon, with their conditions and rewards.</summary>
public sealed class UIDungeonAchievement : UIObject
{
    public required Text recordSec;
    public required Text limitSec;
    public required Entity completedStar1;
    public required Entity completedStar2;
    public required Entity completedStar3;
    public required UIItem reward1;
    public required UIItem reward2;
    public required UIItem reward3;
    public required Entity rewarded1;
    public required Entity rewarded2;
    public required Entity rewarded3;

    public void SetUp(int dungeonId)
    {
        var row = DataBase.Current.Tables.FindStar(dungeonId);
        var star = DataBase.Current.GetWorldMap().GetDungeonStar(dungeonId);
        recordSec.Content = star.GetRecordSec() < 1 ? "???" : NumberFormat.FormatDurationInt(star.GetRecordSec());
        limitSec.Content = NumberFormat.FormatDurationInt(row.StarSec);
        completedStar1.SetActive(star.HasStar1());
        completedStar2.SetActive(star.HasStar2());
        completedStar3.SetActive(star.HasStar3());
        reward1.ShowDrop(row.Reward1);
        reward2.ShowDrop(row.Reward2);
        reward3.ShowDrop(row.Reward3);
        rewarded1.SetActive(star.IsRewarded1());
        rewarded2.SetActive(star.IsRewarded2());
        rewarded3.SetActive(star.IsRewarded3());
    }
}
