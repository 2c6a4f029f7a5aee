using Game.UI.Items;

namespace Game.UI.Store.Vip;

/// <summary>What a day of a pass for newcomers brings.</summary>
public sealed class UIStoreVIPItemReward : UIObject
{
    public required UIItem prefab;
    public required Entity completed;

    private readonly List<UIItem> icons = [];

    protected override void Init()
    {
        base.Init();
        prefab.Close();
    }

    /// <summary>The first day is 0.</summary>
    public void SetUp(string pid, int day)
    {
        var drops = StoreVIPItemQueries.GetVIPDrops(DataBase.Current.Tables, pid, day).ToList();
        while (icons.Count < drops.Count)
            icons.Add(prefab.Entity.Copy().Get<UIItem>()!);
        for (var i = 0; i < icons.Count; i++)
        {
            icons[i].Entity.SetActive(i < drops.Count);
            if (i < drops.Count)
                icons[i].SetUp(drops[i].Id, 0, drops[i].Amount, able: true);
        }
        var passes = DataBase.Current.GetStore().GetStoreVIP();
        completed.SetActive(passes.GetNewbieVipState(pid) switch
        {
            NewbieVipState.Doing => passes.FindItem(pid).GetDay() > day,
            var state => state == NewbieVipState.Finished,
        });
    }
}
