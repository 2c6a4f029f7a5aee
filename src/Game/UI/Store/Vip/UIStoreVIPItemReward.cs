using Engine.UI;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Store.Vip;

/// <summary>What a newcomers' pass gives on one of its days.</summary>
public sealed class UIStoreVIPItemReward : UIObject
{
    public required Text dayText;
    public required UIItem prefab;
    public required Entity completed;

    private Cells<UIItem> Icons => field ??= new(prefab);

    protected override void Init() => prefab.Close();

    /// <summary>Shows one of the pass's days, the first of which is 0.</summary>
    public void SetUp(string pid, int day)
    {
        dayText.Content = RowText.GetText("Day", $"{day + 1}");
        Icons.Clear();
        foreach (var drop in StoreVIPItemQueries.GetVIPDrops(DataBase.Current.Tables, pid, day))
            Icons.Add().SetUp(drop.Id, drop.Amount);
        var passes = DataBase.Current.GetStore().GetStoreVIP();
        completed.SetActive(passes.GetNewbieVipState(pid) switch
        {
            NewbieVipState.Doing => passes.FindItem(pid).GetDay() > day,
            var state => state == NewbieVipState.Finished,
        });
    }
}
