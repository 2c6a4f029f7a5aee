using Game.UI.Widgets;

namespace Game.UI.Results;

/// <summary>The things that the player has found in this run so far and can take home.</summary>
public sealed class UIRewardList : UIObject
{
    public required UIReward prefab;
    public Entity? empty;

    private Cells<UIReward> Cells => field ??= new(prefab);

    protected override void Init() => prefab.Close();

    public void SetUp(bool applyMulti)
    {
        Cells.Clear();
        foreach (var item in DataBase.Current.GetDungeon().GetInventory().GetItemsInIdOrder())
        {
            if (DataBase.Current.Tables.FindItem(item.GetId()).LobbyItem)
                Cells.Add().SetUp(item.GetId(), applyMulti);
        }
        empty?.SetActive(Cells.Count == 0);
    }
}
