namespace Game.Tables;

/// <summary>Loads what the game needs before anybody can play: the settings and all tables, with their indexes.</summary>
public static class TableLoading
{
    private static readonly Func<Task>[] settings = [Configs.Init, FixedStages.Init, Icons.Init, Fonts.Init, Materials.Init];

    public static int StepCount => settings.Length + TableCatalogue.Files.Count;

    /// <summary>
    /// Fills the store again. All files are read in the background; <paramref name="onStep"/> is told how many are done. If a
    /// file cannot be read, the task fails with a message that names it.
    /// </summary>
    public static async Task Run(TableStore store, Action<int>? onStep = null)
    {
        var done = 0;
        store.Clear();
        List<Task> steps = [.. settings.Select(init => Count(init()))];
        foreach (var file in TableCatalogue.Files)
        {
            await Wait.ForTime();
            steps.Add(Count(store.LoadRows(file.RowType, file.Key)));
        }
        await Task.WhenAll(steps);
        await BuildIndexes(store);

        async Task Count(Task step)
        {
            await step;
            onStep?.Invoke(++done);
        }
    }

    /// <summary>Updates the query classes that keep sums or groups of rows. Meanwhile nothing may be picked from the tables.</summary>
    private static async Task BuildIndexes(TableStore store)
    {
        await Runtime.Current.Background.Run(() =>
        {
            ItemDropQueries.BuildDropGroups(store);
            ShopQueries.BuildShopGroups(store);
            StartItemQueries.BuildStartItemTotal(store);
            ItemSpawnQueries.BuildSpawnGroups(store);
            if (Runtime.Current.Background.HasThreads)
                store.MakeIndexes(typeof(TableLoading).Assembly);
        });
        await Wait.ForTime();
        TextQueries.BuildDictionary(store);
    }
}
