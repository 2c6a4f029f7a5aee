namespace Game.UI.Items;

/// <summary>Shows in advance which rewards the player can win.</summary>
internal static class Promise
{
    /// <summary>Draws rewards from these drop groups at random and shows them as an example, in as many cells as there are.</summary>
    public static void ShowDrops(this List<UIItem> cells, params IEnumerable<int> dropIds)
    {
        var tables = DataBase.Current.Tables;
        var drops = dropIds.SelectMany(dropId => ItemDropQueries.RollDrops(tables, dropId)).ToList();
        for (var i = 0; i < cells.Count; i++)
        {
            cells[i].Entity.SetActive(i < drops.Count);
            if (i < drops.Count)
                cells[i].SetUp(drops[i].Id, drops[i].Amount);
        }
    }
}
