using Engine.UI;
using Game.UI.Items;
using Game.UI.Onboarding;

namespace Game.UI.Lobby.World;

/// <summary>Floats over a dungeon of the map as long as a reward for its stars waits there.</summary>
public sealed class UIStarReward : UIObject
{
    public required Button button;
    public required UIItem item;
    public required Entity redDot;

    private int dungeonId;

    protected override void Init()
    {
        base.Init();
        item.SetButtonEnabled(false);   // a tap claims the reward
        button.Clicked += Claim;
    }

    public void SetUp(int id)
    {
        dungeonId = id;
        var row = StarQueries.FindStar(DataBase.Current.Tables, id);
        var rewardable = Star.GetRewardableStar();
        if (rewardable == 0)
        {
            Close();
            return;
        }
        Open();
        var drop = ItemDropQueries.RollDrops(DataBase.Current.Tables, RewardOf(row, rewardable)).FirstOrDefault();
        item.SetUp(drop.Id, 0, drop.Amount, true);
    }

    private DungeonStarDataWrapper Star => DataBase.Current.GetWorldMap().GetDungeonStar(dungeonId);

    private static int RewardOf(in RowStar row, int star) => star switch
    {
        2 => row.Reward2,
        3 => row.Reward3,
        _ => row.Reward1,
    };

    private void Claim()
    {
        var star = Star.GetRewardableStar();
        if (star == 0)
            return;
        var row = StarQueries.FindStar(DataBase.Current.Tables, dungeonId);
        Star.Reward(star);   // first, so that nothing can give it twice
        foreach (var drop in ItemDropQueries.RollDrops(DataBase.Current.Tables, RewardOf(row, star)))
        {
            this.GetPlayMode()?.AddItem(drop.Id, drop.Amount);
            if (drop.RewardSplit != 0)
                this.GetUIManager()?.FindObject<UIAcquireItem>()?.Play(item.Transform.Position, drop.Id, drop.RewardSplit);
        }
        SetUp(dungeonId);
        this.GetUIManager()?.FindObject<UILobbyOnboarding>()?.UpgradeHero().Forget();   // stars bring medals
    }
}
