using Engine.UI;
using Game.UI.Common;
using Game.UI.Ranking;

namespace Game.UI.Lobby.Side;

/// <summary>The side menu's entry for the ranking race, with the player's place in it.</summary>
public sealed class UISideMenuRanking : UIObject, ISideMenuButton
{
    public required Button button;
    public required Entity redDot;
    public required UIRank rank;
    public required Entity rankUp;
    public required Entity rankDown;

    protected override void Init() => button.Clicked += () => this.GetUIManager().FindPopup<UIPopupRanking>()?.Open();

    public void SetUp()
    {
        var race = DataBase.Current.GetLobby().GetRanking();
        if (race.GetState() == RankingState.Doing)
            race.Advance();   // updates the race for the time that has passed, which may end it; so the state is read afterwards
        var state = race.GetState();
        Entity.SetActive(state != RankingState.Locked);
        rank.Entity.SetActive(state == RankingState.Doing);
        rank.SetRank(race.GetBot(0).GetRank());
        redDot.SetActive(state is RankingState.Ready or RankingState.End);
        rankUp.SetActive(race.GetChangeRank() > 0);
        rankDown.SetActive(race.GetChangeRank() < 0);
    }
}
