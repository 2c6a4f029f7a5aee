namespace Game.UI.Lobby.Probes;

/// <summary>All places to which heroes can be sent. Whoever is back unpacks when the panel opens.</summary>
public sealed class UIPanelProbe : UIObject
{
    public required UIPanelProbeItem prefabProbe;

    private readonly List<UIPanelProbeItem> items = [];
    private bool mayCollect = true;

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
        var rows = DataBase.Current.Tables.GetRows<RowProbe>().ToList();
        for (var i = 0; i < rows.Count; i++)
        {
            if (i == items.Count)
                items.Add(prefabProbe.Entity.Copy().Get<UIPanelProbeItem>()!);
            items[i].Open();
            items[i].SetUp(rows[i].Id);
        }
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
        foreach (var item in items)
            await item.TryProbeReward();
    }
}
