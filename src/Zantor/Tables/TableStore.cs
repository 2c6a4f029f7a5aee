using System.Collections.Concurrent;
using System.Reflection;
using System.Security.Cryptography;
using System.Text.Json;
using Zantor.Files;

namespace Zantor.Tables;

/// <summary>Holds the rows of all data tables. The title fills it from the encrypted table files; afterwards it is only read.</summary>
public sealed class TableStore : ITableStore
{
    // The files that were read, kept for the whole process, so that a return to the title does not read unchanged files again.
    private static readonly ConcurrentDictionary<(string File, Type RowType), (DateTime Written, RowList Rows)> known = [];

    private readonly Dictionary<Type, RowList> rowsByType = [];
    private readonly Dictionary<Type, Task> lastLoads = [];

    public Task LoadRows<TRow>(string key)
        where TRow : struct, ITableRow => LoadRows(typeof(TRow), key);

    /// <summary>
    /// Reads a table file and adds its rows to those of their type, in the order of the calls, whichever file is read first. When a file
    /// cannot be read, the task fails with a message that names it, and no rows are added.
    /// </summary>
    public Task LoadRows(Type rowType, string key)
    {
        var before = lastLoads.GetValueOrDefault(rowType, Task.CompletedTask);
        var assets = Runtime.Current.Assets;
        return lastLoads[rowType] = AppendAfter(before, rowType, Runtime.Current.Background.Run(() => ReadFile(assets, rowType, key)));
    }

    public void Append<TRow>(IEnumerable<TRow> rows)
        where TRow : struct, ITableRow => Append(typeof(TRow), new RowList<TRow>([.. rows]));

    public void Clear() => rowsByType.Clear();

    RowList? ITableStore.FindList(Type rowType) => rowsByType.GetValueOrDefault(rowType);

    /// <summary>
    /// Makes the indexes for all keys that are stored in static classes of an assembly. Otherwise the first look-up by a key would make its index, and a
    /// frame would have to wait.
    /// </summary>
    public void MakeIndexes(Assembly queries)
    {
        foreach (var type in queries.GetTypes().Where(type => type is { IsAbstract: true, IsSealed: true }))
        {
            foreach (var field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            {
                if (field.FieldType.IsSubclassOf(typeof(RowKey)))
                    ((RowKey)field.GetValue(null)!).MakeIndex(this);
            }
        }
    }

    internal void MakeIndex<TRow, TKey>(RowKey<TRow, TKey> key)
        where TRow : struct, ITableRow
        where TKey : notnull => this.FindList<TRow>()?.GetIndex(key);

    private async Task AppendAfter(Task before, Type rowType, Task<RowList> reading)
    {
        await before.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        Append(rowType, await reading);
    }

    private void Append(Type rowType, RowList rows) =>
        rowsByType[rowType] = rowsByType.TryGetValue(rowType, out var before) ? before.With(rows) : rows;

    // This method and Append take the type of the rows as a value. If they were generic, they would have to be compiled for each type during the first
    // frames.
    private static RowList ReadFile(Assets assets, Type rowType, string key)
    {
        var (file, written) = assets.FindText(key) ?? throw new FileNotFoundException($"There is no table file '{key}'", key);
        if (known.TryGetValue((file, rowType), out var before) && before.Written == written)
            return before.Rows;
        try
        {
            var rows = new RowJson(rowType).Read(new AesText().DecryptBytes(File.ReadAllText(file))) ?? throw new ArgumentException("It holds no rows");
            return (known[(file, rowType)] = (written, RowList.Make(rowType, rows))).Rows;
        }
        catch (Exception error) when (error is FormatException or CryptographicException or JsonException or ArgumentException)
        {
            throw new InvalidDataException($"The table file '{key}' cannot be read: {error.Message}", error);
        }
    }
}
