using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Probes;

/// <summary>All places to which heroes can be sent. Whoever is back unpacks when the panel opens.</summary>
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

    // Of those that are open, which stand first, the last one brings most.
    private async Task ShowBest()
    {
        var list = prefabProbe.Entity.GetInParents<ScrollView>()!;
        list.Offset = 0;
        await Wait.Frames(2, GetCancellationToken());   // until they have their places
        if (Items.LastOrDefault(item => !item.IsLocked) is { } best)
            list.Show(best.Entity.Get<Element>()!);
    }

    /// <summary>Once for each opening, one probe after the other.</summary>
    public async Task TryProbeReward()
    {
        if (!mayCollect)
            return;
        mayCollect = false;
        foreach (var item in Items)
            await item.TryProbeReward();
    }
}
