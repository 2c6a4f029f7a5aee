namespace Game.Tests.Tables;

public class SettingsAssetTests
{
    private sealed class Weather : SettingsAsset<Weather>
    {
        public int wind = 3;
        public Language land = Language.JP;
        public Color sky = Color.White;
    }

    [Test]
    public void A_file_that_cannot_be_read_is_named_and_a_sound_one_counts_from_then_on()
    {
        using var content = new TemporaryFolder();
        using var runtime = new Runtime(new RuntimeOptions { ContentFolder = content.Path });
        content.Write("settings/Weather.json", """{ "wnid": 5 }""");
        Assert.That(() => runtime.Run(Weather.Init()), Throws.TypeOf<InvalidDataException>().With.Message.Contains("Weather.json").And.Message.Contains("wnid"));

        content.Write("settings/Weather.json", """{ "land": "KR", "sky": "#ff0000" }""");
        runtime.Run(Weather.Init());
        content.Write("settings/Weather.json", """{ "wind": 9 }""");
        runtime.Run(Weather.Init());
        Assert.That((Weather.Current.wind, Weather.Current.land, Weather.Current.sky), Is.EqualTo((3, Language.KR, new Color(1, 0, 0))));
    }

    [TestCase(0, 1)]
    [TestCase(3, 1)]
    [TestCase(10, 5)]
    [TestCase(-4, 1)]
    public void Gold_is_never_worth_nothing(int amount, int exchanged) =>
        Assert.That(new Configs { exchangeRate = 0.5f }.GetExchangeAmount(amount), Is.EqualTo(exchanged));

    [Test]
    public void A_hand_made_stage_belongs_to_one_entry_and_the_first_in_the_list_wins()
    {
        var stages = new FixedStages
        {
            stages = [new() { dungeonId = 1, stageId = 2, enterDungeonCount = 3, sizeX = 5 }, new() { dungeonId = 1, stageId = 2, enterDungeonCount = 3 }],
        };
        Assert.That(stages.FindStage(1, 2, 3)?.sizeX, Is.EqualTo(5));
        Assert.That(stages.FindStage(1, 2, 4), Is.Null);
    }
}
