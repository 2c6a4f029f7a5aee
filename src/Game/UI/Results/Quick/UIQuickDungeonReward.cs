using Engine.UI;
using Game.Places.QuickRuns;

namespace Game.UI.Results.Quick;

/// <summary>Everything that a quick run has brought.</summary>
public sealed class UIQuickDungeonReward : UIObject
{
    public required Button nextButton;
    public required UIReward rewardPrefeb;

    private readonly List<UIReward> cells = [];

    protected override void Init()
    {
        base.Init();
        rewardPrefeb.Close();
        nextButton.Clicked += OnNext;
    }

    public void SetUp(AQuickDungeon run)
    {
        Close();
        foreach (var cell in cells)
            cell.Entity.Destroy();
        cells.Clear();
        run.OnCompleted += Open;
        run.OnAcquired += Add;
    }

    private void Add(Drop drop)
    {
        var cell = rewardPrefeb.Entity.Copy().Get<UIReward>()!;
        cell.SetUp(drop.Id, drop.Amount);
        cell.Open();
        cells.Add(cell);
    }

    private void OnNext()
    {
        this.GetUIManager()?.FindObject<UIQuickDungeon>()?.Close();
        Close();
    }
}
