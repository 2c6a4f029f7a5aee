using Game.Platform.Saves;

namespace Game.Tests.Platform;

/// <summary>Tests where a save is kept, and how it moves from the platform's saved games into the document store.</summary>
public sealed class BackEndTests
{
    private const string Save = """{ "num": 12, "lobby": {}, "record": {} }""";

    private Place documents = null!;
    private Place savedGames = null!;
    private TestGame game = null!;

    [SetUp]
    public void Open() => (documents, savedGames, game) = (new Place(), new Place(), new TestGame());

    [TearDown]
    public void Close()
    {
        (CloudSaveFactory.CurrentMode, CloudSaveFactory.IntervalSec) = (CloudSaveFactory.Mode.Firestore, 30);
        game.Dispose();
    }

    [TestCase(Found.Missing, Found.Save, Found.Save, true, Description = "the save moves")]
    [TestCase(Found.Failed, Found.Save, Found.Save, false, Description = "nobody knows what a write would replace")]
    [TestCase(Found.Missing, Found.Missing, Found.Missing, false)]
    [TestCase(Found.Failed, Found.Missing, Found.Failed, false)]
    [TestCase(Found.Missing, Found.Failed, Found.Failed, false)]
    public void A_save_that_only_the_platform_has_moves_into_an_empty_store(Found inDocuments, Found inSavedGames, Found expected, bool moves)
    {
        (documents.Content, savedGames.Content) = (inDocuments, inSavedGames);
        var payload = game.Run(new DualCloudSave(documents, savedGames, writeBoth: false).LoadAsync());
        Assert.That((payload.Exists, payload.Failed), Is.EqualTo((expected == Found.Save, expected == Found.Failed)));
        Assert.That(documents.Saved, Is.EqualTo(moves ? new[] { (Save, 12L) } : []));
    }

    [Test]
    public void What_the_platform_has_makes_good_a_save_that_cannot_be_read()
    {
        (documents.Content, savedGames.Content) = (Found.Unreadable, Found.Save);
        var payload = game.Run(new DualCloudSave(documents, savedGames, writeBoth: true).LoadAsync());
        Assert.That(payload, Is.EqualTo(CloudPayload.Found(Save, 40)), "or the store would take no later save");
    }

    [Test]
    public void A_store_that_never_answers_ends_the_load()
    {
        (savedGames.Content, documents.Answers) = (Found.Save, false);
        Assert.That(
            () => game.Run(new DualCloudSave(documents, savedGames, writeBoth: false).LoadAsync()),
            Throws.TypeOf<CloudSeedTimeoutException>().With.Message.EqualTo("seed 응답 없음 num(12) 5회 x 10초"));
    }

    [TestCase(false, false, false)]
    [TestCase(true, false, true, Description = "one of two places is enough")]
    public void Two_places_keep_a_save_in_the_dual_mode_only(bool writeBoth, bool inDocuments, bool expected)
    {
        documents.Accepts = inDocuments;
        Assert.That(game.Run(new DualCloudSave(documents, savedGames, writeBoth).SaveAsync(Save, 1)), Is.EqualTo(expected));
        Assert.That(savedGames.Saved, Has.Count.EqualTo(writeBoth ? 1 : 0));
    }

    [TestCase("DUAL", "0", CloudSaveFactory.Mode.Dual, 30)]
    [TestCase("platform", "45", CloudSaveFactory.Mode.Platform, 45)]
    [TestCase("1", "-1", CloudSaveFactory.Mode.Firestore, 30, Description = "no name of a mode")]
    public void Remote_settings_choose_the_place_by_its_name(string mode, string seconds, CloudSaveFactory.Mode expected, int interval)
    {
        CloudSaveFactory.ApplyRemoteConfig(key => key == "cloud_save_impl" ? mode : seconds);
        Assert.That((CloudSaveFactory.CurrentMode, CloudSaveFactory.IntervalSec), Is.EqualTo((expected, interval)));
        CloudSaveFactory.CurrentMode = CloudSaveFactory.Mode.Firestore;
        CloudSaveFactory.LoadStoredMode();
        Assert.That(CloudSaveFactory.CurrentMode, Is.EqualTo(expected), "also at the next start");
    }

    public enum Found
    {
        Missing,
        Failed,
        Unreadable,
        Save,
    }

    private sealed class Place : ICloudSave
    {
        public Found Content { get; set; }

        public bool Answers { get; set; } = true;

        public bool Accepts { get; set; } = true;

        public List<(string Json, long Num)> Saved { get; } = [];

        public Task<CloudPayload> LoadAsync() => Task.FromResult(Content switch
        {
            Found.Save => CloudPayload.Found(Save, -1),
            Found.Failed => CloudPayload.Fail(),
            Found.Unreadable => CloudPayload.Found("", 40),
            _ => CloudPayload.Missing(),
        });

        public Task<bool> SaveAsync(string json, long num)
        {
            if (!Answers)
                return new TaskCompletionSource<bool>().Task;
            Saved.Add((json, num));
            return Task.FromResult(Accepts);
        }

        public Task<bool> SaveBackupAsync(string json) => SaveAsync(json, -1);
    }
}
