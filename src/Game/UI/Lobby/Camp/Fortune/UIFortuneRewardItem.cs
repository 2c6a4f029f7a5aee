using Game.UI.Items;

namespace Game.UI.Lobby.Camp.Fortune;

/// <summary>The item that the player has won at the wheel of fortune today.</summary>
public sealed class UIFortuneRewardItem : UIObject
{
    public required UIItem reward;

    public void SetUp()
    {
        var fortune = DataBase.Current.GetLobby().GetFortune();
        reward.SetUp(fortune.GetItemId(), fortune.GetItemAmount());
    }
}
