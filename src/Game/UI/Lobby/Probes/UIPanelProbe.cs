using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Probes;

/// <summary>All places to which heroes can be sent. Whoever is back unpacks when the panel opens.</summary>
public sealed class UIPanelProbe : UIObject
{
    public required UIPanelProbeItem prefabProbe;

    private bool mayCollect = true;

    private Cells<UIPanelProbeItem> Items => field ??= new(prefabProbe);

    protected override void Init()
    {
        base.Init();
        prefabProbe.Close();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (!DataBase.HasLoaded)
            return;
        Items.Clear();
        foreach (var row in DataBase.Current.Tables.GetRows<RowProbe>())
            Items.Add().SetUp(row.Id);
        prefabProbe.Entity.GetInParents<ScrollView>()!.Offset = 0;   // those that are open stand first
        TryProbeReward().Forget();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        mayCollect = true;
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
