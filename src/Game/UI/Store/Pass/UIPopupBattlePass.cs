using Engine.UI;
using Game.Play.Tracks;
using Game.UI.Store.Tracks;
using Game.UI.Widgets;

namespace Game.UI.Store.Pass;

[InLobby]
public sealed class UIPopupBattlePass : UIPopupTrack
{
    public required UIBattlePassProgress uiBattlePassProgress;
    public required Text remainTime;
    public required Entity promise;   // tells at which step a hero joins

    protected override RewardTrack Track { get; } = new BattlePassTrack();

    protected override float GoldenSideWidth => 220;

    protected override void Init()
    {
        base.Init();
        Entity.Add(new SaveWatch(ShowPromise));
    }

    protected override void Tick(float deltaTime)
    {
        if (DataBase.HasLoaded)
            FollowSeason(DataBase.Current.GetStore().GetStoreBattlePass().GetSchedule(), remainTime);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        SetUp();
        LogAdExposure();
    }

    public override void SetUp()
    {
        base.SetUp();
        uiBattlePassProgress.SetUp();
        ShowPromise();
    }

    // Promises no hero whom the player has already, or who waits on the paid track where nothing is sold.
    private void ShowPromise() => promise.SetActive(Track.Steps.Any(step =>
        (step.IsFree || this.HasStore() || Track.IsBought(step.Pid)) && DataBase.Current.Tables.FindHeroNew(Track.GetReward(step).Id).IsValid()));
}
