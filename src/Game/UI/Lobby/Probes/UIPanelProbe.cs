using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Probes;

/// <summary>The list of all expeditions on which heroes can be sent. Those that are back give their rewards when the list opens.</summary>
public sealed class UIPanelProbe : UIObject
{
    public required UIPanelProbeItem prefabProbe;

    private bool mayCollect = true;

    private Cells<UIPanelProbeItem> Items => field ??= new(prefabProbe);

    protected override void Init() => prefabProbe.Close();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (!DataBase.HasLoaded)
            return;
        Items.Clear();
        foreach (var row in DataBase.Current.Tables.GetRows<RowProbe>())
            Items.Add().SetUp(row.Id);
        ShowBest().Forget();
        TryProbeReward().Forget();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        mayCollect = true;
    }

    // Scrolls to the last unlocked expedition, because it has the best rewards.
    private async Task ShowBest()
    {
        var list = prefabProbe.Entity.GetInParents<ScrollView>()!;
        list.Offset = 0;
        await Wait.Frames(2, GetCancellationToken());   // the layout needs two frames to place the list
        if (Items.LastOrDefault(item => !item.IsLocked) is { } best)
            list.Show(best.Entity.Get<Element>()!);
    }

    /// <summary>Gives the rewards of all expeditions that are back, one after the other. Happens once each time that the list is opened.</summary>
    public async Task TryProbeReward()
    {
        if (!mayCollect)
            return;
        mayCollect = false;
        await Wait.NextFrame(GetCancellationToken());   // a popup that opens with this list would cover the rewards
        foreach (var item in Items)
            await item.TryProbeReward();
    }
}
