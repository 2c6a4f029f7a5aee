using Game.Tables;

namespace Game.Tests.Tables;

public class TemplateKeyTests
{
    // Take away what you have built.
    private static readonly string[] NotYetBuilt = ["Boss/giant", "Boss/feast/giant", "Effect/Fever"];

    [Test]
    public void Everything_that_the_tables_name_can_be_built()
    {
        using var game = new TestGame();
        var store = (TableStore)game.Framework.GetTableStore();
        game.Run(TableLoading.Run(store));
        GameTemplates.Register();
        var keys = store.GetRows<RowHeroNew>().Select(row => row.Path)
            .Concat(store.GetRows<RowFeverNew>().Select(row => row.Path))
            .Concat(store.GetRows<RowMonsterNew>().Select(row => row.Path))
            .Concat(store.GetRows<RowTreasurePig>().Select(row => row.Path))
            .Concat(store.GetRows<RowWeaponNew>().SelectMany(row => new[] { row.Path, row.DamagePath }))
            .Concat(store.GetRows<RowItem>().Select(row => row.Path));
        Assert.That(keys.Distinct().Where(key => key != "None" && !CanBuild(game, key)), Is.SubsetOf(NotYetBuilt));
    }

    private static bool CanBuild(TestGame game, string key)
    {
        if (game.Runtime.Assets.TryBuild(key) is not { } entity)
            return false;
        entity.Destroy();
        return true;
    }
}
