using Engine.UI;
using Game.UI.Items;

namespace Game.UI.Store.Vip;

/// <summary>How many days of a pass have passed, and what the next one gives.</summary>
public sealed class UIStoreVIPProgress : UIObject
{
    public required Text remainCount;
    public required UIItem nextDayItem;

    public void SetUp(string pid)
    {
        var held = DataBase.Current.GetStore().GetStoreVIP().FindItem(pid);
        if (!held.IsValid())
        {
            Close();
            return;
        }
        Open();
        var (tables, day) = (DataBase.Current.Tables, held.GetDay());
        remainCount.Content = $"{day}/{StoreVIPItemQueries.GetVIPItems(tables, pid).Select(row => row.Day).Distinct().Count()}";
        var next = StoreVIPItemQueries.GetVIPDrops(tables, pid, day).FirstOrDefault();
        nextDayItem.Entity.SetActive(next.Id > 0);
        nextDayItem.SetUp(next.Id, next.Amount);
    }
}
