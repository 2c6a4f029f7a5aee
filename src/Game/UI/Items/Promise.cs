namespace Game.UI.Items;

/// <summary>Shows in advance which rewards the player can win.</summary>
internal static class Promise
{
    /// <summary>Shows the reward of a drop group in one cell, and in the one beside it if it consists of two things.</summary>
    /// <param name="cell">the cell for the first thing</param>
    /// <param name="dropId">the drop group</param>
    /// <param name="able">if false, the pictures are grey and without amounts</param>
    public static void ShowDrop(this UIItem cell, int dropId, bool able = true)
    {
        var drops = ItemDropQueries.RollDrops(DataBase.Current.Tables, dropId).ToList();
        Show(cell, drops.FirstOrDefault());
        cell.also?.Entity.SetActive(drops.Count > 1);
        if (cell.also is { } second && drops.Count > 1)
            Show(second, drops[1]);

        void Show(UIItem one, Drop drop) => one.SetUp(drop.Id, 0, able ? drop.Amount : 1, able);
    }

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
