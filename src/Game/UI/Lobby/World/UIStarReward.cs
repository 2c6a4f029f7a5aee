using System.Numerics;
using Engine.UI;
using Game.Play;
using Game.UI.Items;
using Game.UI.Lobby.Onboarding;

namespace Game.UI.Lobby.World;

/// <summary>The next star reward of a dungeon, shown above it on the map. Before the player has won the first star, it is small and grey.</summary>
public sealed class UIStarReward : UIObject
{
    private const float HintScale = 0.45f;
    private const float GiftScale = 0.78f;   // if it were larger, the reward would cover the stars of the dungeon above it on the map

    public required Button button;
    public required UIItem item;
    public required Entity redDot;
    public required Entity bg;
    public required Entity bg_b;
    public required Entity focus;

    private int dungeonId;

    protected override void Init()
    {
        item.SetButtonEnabled(false);   // a tap claims the reward and does not show its details
        button.Clicked += Claim;
    }

    public void SetUp(int id)
    {
        dungeonId = id;
        var row = DataBase.Current.Tables.FindStar(id);
        var rewardable = Star.GetRewardableStar();
        if (rewardable == 0 && Star.GetStarCount() > 0)
        {
            Close();
            return;
        }
        Open();
        var canClaim = rewardable > 0;
        item.ShowDrop(row.GetReward(rewardable), canClaim);
        Transform.LocalScale = new Vector3(canClaim ? GiftScale : HintScale);
        redDot.SetActive(canClaim);
        bg.SetActive(canClaim);
        bg_b.SetActive(!canClaim);
        focus.SetActive(!canClaim && row.Focus);
    }

    private DungeonStarDataWrapper Star => DataBase.Current.GetWorldMap().GetDungeonStar(dungeonId);

    private void Claim()
    {
        if (Star.GetRewardableStar() == 0)
        {
            MustClear.Tell(this, dungeonId, "MustClearDungeon");
            return;
        }
        foreach (var drop in this.GetPlayMode()?.ClaimStar(dungeonId) ?? [])
        {
            if (drop.RewardSplit != 0)
                this.GetUIManager().FindObject<UIAcquireItem>()?.Play(item.Transform.Position, drop.Id, drop.RewardSplit);
        }
        SetUp(dungeonId);
        this.GetUIManager().FindObject<UILobbyOnboarding>()?.UpgradeHero().Forget();   // the medals in the reward may be enough for the hero's next star, which has a lesson
    }
}
