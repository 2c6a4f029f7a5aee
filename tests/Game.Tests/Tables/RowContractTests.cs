/*
 * Finds the row types by reflection and holds each of them to the same rules, so a new row type is
 * checked without being added here. A failure lists the types or properties that break a rule.
 */
using Game.Tables;
using Zantor.Files;

namespace Game.Tests.Tables;

/// <summary>Checks the rules for row types on which the table store and the content builder rely.</summary>
public class RowContractTests
{
    /// <summary>
    /// Asking for value types leaves out the interface itself and any class that implements it.
    /// </summary>
    private static IEnumerable<Type> RowTypes =>
        typeof(TableCatalogue).Assembly.GetTypes().Where(type => type.IsValueType && type.IsAssignableTo(typeof(ITableRow)));

    [Test]
    public void Every_row_type_has_a_file_but_one() =>
        Assert.That(RowTypes.Except(TableCatalogue.Files.Select(file => file.RowType)), Is.EqualTo(new[] { typeof(RowLaboratory) }));

    /// <summary>
    /// The JSON has only a key that no row knows, so every property keeps its default. Such a row
    /// must count as not valid.
    /// </summary>
    [Test]
    public void A_row_without_its_keys_is_the_empty_row_and_not_valid() =>
        Assert.That(RowTypes.Where(type => !IsEmptyRow(type, ReadRow(type, """[{"Unknown":1}]"""))), Is.Empty);

    [Test]
    public void Rows_hold_plain_values() =>
        Assert.That(
            RowTypes.SelectMany(type => type.GetProperties()).Where(field => !IsPlain(field.PropertyType)),
            Is.Empty);

    /// <summary>
    /// The row type is known only at run time, so the generic method has to be closed over it by
    /// reflection. Null stands for the instance, as the method is static.
    /// </summary>
    private static object ReadRow(Type rowType, string json)
    {
        var read = typeof(FileUtil).GetMethod(nameof(FileUtil.FromJsonArray), [typeof(string)])!.MakeGenericMethod(rowType);
        return ((Array)read.Invoke(null, [json])!).GetValue(0)!;
    }

    /// <summary>
    /// Both rows are boxed, and Equals compares their values, not the references.
    /// </summary>
    private static bool IsEmptyRow(Type rowType, object row) =>
        row.Equals(Activator.CreateInstance(rowType)) && !((ITableRow)row).IsValid();

    private static bool IsPlain(Type type) =>
        type.IsEnum || type == typeof(int) || type == typeof(float) || type == typeof(bool) || type == typeof(string);
}
