namespace Game.UI.Results;

/// <summary>What the run has brought so far, as far as it can be taken home.</summary>
public sealed class UIRewardList : UIObject
{
    public required UIReward prefab;
    public Entity? empty;

    private readonly List<UIReward> cells = [];

    protected override void Init()
    {
        base.Init();
        prefab.Close();
    }

    public void SetUp(bool applyMulti)
    {
        foreach (var cell in cells)
            cell.Entity.Destroy();
        cells.Clear();
        foreach (var item in DataBase.Current.GetDungeon().GetInventory().GetItemsInIdOrder())
        {
            if (!ItemQueries.FindItem(DataBase.Current.Tables, item.GetId()).LobbyItem)
                continue;
            var cell = prefab.Entity.Copy().Get<UIReward>()!;
            cells.Add(cell);
            cell.Open();
            cell.SetUp(item.GetId(), applyMulti);
        }
        empty?.SetActive(cells.Count == 0);
    }
}
