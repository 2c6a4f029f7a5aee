using System.Globalization;
using System.Text.Json;
using Engine.UI;
using Game.Tables;
using Zantor.Files;

namespace Game.Tests.Tables;

/// <summary>Loads the tables that the build has made, as the title does.</summary>
public class TableLoadingTests
{
    [Test]
    public void Every_table_file_is_there_and_only_the_unused_one_is_empty()
    {
        using var runtime = new Runtime();
        var cipher = new AesText();
        var empty = TableCatalogue.Files.Select(file => file.Key).Distinct()
            .Where(key => JsonDocument.Parse(cipher.DecryptBytes(File.ReadAllText(runtime.Assets.FindText(key)!.Value.File))).RootElement.GetArrayLength() == 0);
        Assert.That(empty, Is.EqualTo(new[] { "Table/Fever" }));
    }

    [Test]
    public void Rows_stand_in_the_order_of_their_files_whichever_thread_was_faster()
    {
        using var game = new TestGame(options: new RuntimeOptions { IsWindowed = true });
        var (store, oneByOne) = ((TableStore)game.Framework.GetTableStore(), new TableStore());
        List<int> steps = [];
        Load(TableLoading.Run(store, steps.Add));
        Load(TableLoading.Run(store));   // loads a second time, because the title can be entered again
        foreach (var file in TableCatalogue.Files.Where(file => file.RowType == typeof(RowRoom) || file.RowType == typeof(RowItemDrop)))
            Load(oneByOne.LoadRows(file.RowType, file.Key));

        Assert.That(steps, Is.EqualTo(Enumerable.Range(1, TableLoading.StepCount)));
        Assert.That(store.GetRows<RowRoom>(), Is.EqualTo(oneByOne.GetRows<RowRoom>()));
        Assert.That(store.GetRows<RowItemDrop>(), Is.EqualTo(oneByOne.GetRows<RowItemDrop>()));
        Assert.That(store.GetRows<RowStage>().Count(), Is.GreaterThan(store.GetRows<RowDifficult>().Count()), "not all stage files hold both");

        void Load(Task loading) => game.Runtime.Run(loading, atMostSeconds: double.MaxValue);
    }

    [Test]
    public void Everything_on_the_screen_follows_the_language()
    {
        using var game = new TestGame();
        var (cancel, dungeon) = (new Text { LabelKey = "UI_Cancel" }, new Text { LabelKey = "DungeonName_1" });
        TextQueries.BuildDictionary(game.Framework.GetTableStore());
        Assert.That((cancel.Content, dungeon.Content), Is.EqualTo(("Cancel", "???DungeonName_1???")), "before the tables are there");

        game.Run(TableLoading.Run((TableStore)game.Framework.GetTableStore()));
        var english = dungeon.Content;
        RowText.SetLanguage(Language.KR);
        Assert.That((cancel.Content, game.Runtime.Fonts.Language, RowText.GetCultureName()), Is.EqualTo(("취소", "ko", "ko-KR")));
        Assert.That(dungeon.Content, Is.Not.EqualTo(english).And.Not.Contains("???"));
        RowText.SetLanguage(Language.DE);
        Assert.That((cancel.Content, game.Runtime.Fonts.Language), Is.EqualTo(("Abbrechen", "en")));
        Assert.That((NumberFormat.FormatPercent(0.0825f), NumberFormat.FormatLevel(3)), Is.EqualTo(("8,25%", "Lv 3")), "whatever the computer speaks");
        RowText.SetLanguage(Language.RU);
        Assert.That(NumberFormat.FormatLevel(3), Is.EqualTo("Ур. 3"));
        game.Runtime.Settings.SetInt("Language", 77);   // a language that only a later version may have
        TextQueries.BuildDictionary(game.Framework.GetTableStore());
        Assert.That(cancel.Content, Is.EqualTo("Cancel"));
        Assert.That(RowText.GetDungeonFullName(7777), Is.EqualTo("0 ???DungeonName_7777???"));
    }

    [TestCase("en-GB", ExpectedResult = Language.US)]
    [TestCase("nl", ExpectedResult = Language.US, Description = "which the game does not speak")]
    [TestCase("zh-TW", ExpectedResult = Language.TW)]
    [TestCase("zh-HK", ExpectedResult = Language.TW)]
    [TestCase("zh-CN", ExpectedResult = Language.CN)]
    [TestCase("ja-JP", ExpectedResult = Language.JP)]
    [TestCase("ko", ExpectedResult = Language.KR)]
    [TestCase("fr-CA", ExpectedResult = Language.FR)]
    [TestCase("de-AT", ExpectedResult = Language.DE)]
    [TestCase("es-MX", ExpectedResult = Language.ES)]
    [TestCase("pt-BR", ExpectedResult = Language.PT)]
    [TestCase("ru-RU", ExpectedResult = Language.RU)]
    public Language The_first_language_is_that_of_the_computer(string computer)
    {
        using var game = new TestGame();
        CultureInfo.CurrentUICulture = new CultureInfo(computer);
        RowText.EnsureLanguage();
        Assert.That(new CultureInfo(RowText.GetCultureName()).Name, Is.EqualTo(RowText.GetCultureName()));
        Assert.That(game.Runtime.Settings.Has("Language"), Is.EqualTo(RowText.GetLanguage() != Language.US), "English is no choice: it may speak more one day");
        return RowText.GetLanguage();
    }
}
