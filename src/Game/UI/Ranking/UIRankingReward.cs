using Game.UI.Items;

namespace Game.UI.Ranking;

public sealed class UIRankingReward : UIObject
{
    private const int Icons = 10;

    public required UIItem reward;
    public required Entity finished;
    public required Entity current;   // the mark on the prize that the player would get if the race ended now

    private int itemId;

    public void SetUp(int id, int amount)
    {
        itemId = id;
        reward.SetUp(id, amount);
        finished.SetActive(false);
        current.SetActive(false);
    }

    /// <summary>Lets the prize fly into the bag.</summary>
    public void PlayAcquire()
    {
        finished.SetActive(true);
        this.GetUIManager().FindObject<UIAcquireItem>()?.Play(reward.Transform.Position, itemId, Icons);
    }
}
