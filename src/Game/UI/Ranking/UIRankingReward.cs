using Game.UI.Items;

namespace Game.UI.Ranking;

/// <summary>The prize for a place in the race.</summary>
public sealed class UIRankingReward : UIObject
{
    private const int Icons = 10;

    public required UIItem reward;
    public required Entity finished;
    public required Entity current;   // marks the prize that the player would get now

    private int itemId;

    public void SetUp(int id, int amount)
    {
        itemId = id;
        reward.SetUp(id, 0, amount, able: true);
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
