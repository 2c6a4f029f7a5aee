using Engine.UI;
using Game.Places.QuickRuns;
using Game.UI.Results;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Quick;

public sealed class UIQuickDungeonReward : UIObject
{
    public required Button nextButton;
    public required UIReward rewardPrefeb;

    private Cells<UIReward> Cells => field ??= new(rewardPrefeb);

    protected override void Init()
    {
        rewardPrefeb.Close();
        nextButton.Clicked += OnNext;
    }

    public void SetUp(AQuickDungeon run)
    {
        Close();
        Cells.Clear();
        run.OnCompleted += Open;
        run.OnAcquired += drop => Cells.Add().SetUp(drop.Id, drop.Amount);
    }

    private void OnNext()
    {
        this.GetUIManager().FindObject<UIQuickDungeon>()?.Close();
        Close();
    }
}
