namespace Game.Tests;

public sealed class SceneLoaderTests
{
    private TestGame game = null!;

    [SetUp]
    public void Start() => game = new TestGame();

    [TearDown]
    public void End() => game.Dispose();

    [Test]
    public void A_key_can_be_loaded_twice_and_the_last_one_goes_first()
    {
        game.Runtime.Assets.AddScene("Room", _ => { });
        var (first, second) = (Load("Room"), Load("Room"));
        game.Run(game.Framework.UnloadScene("Room"));
        Assert.That((first!.IsLoaded, second!.IsLoaded), Is.EqualTo((true, false)));
        game.Run(game.Framework.UnloadScene(second));
        game.Run(game.Framework.UnloadScene(first));
        Assert.That(first.IsLoaded, Is.False);
        game.Run(game.Framework.UnloadScene("Room"));
    }

    [Test]
    public void What_cannot_be_loaded_leaves_nothing_behind()
    {
        game.Runtime.Assets.AddScene("Broken", _ => throw new InvalidOperationException("broken"));
        var before = game.Runtime.Scenes.Loaded.Count;
        Assert.That(Load("Unknown"), Is.Null);
        Assert.That(() => Load("Broken"), Throws.InvalidOperationException.With.Message.EqualTo("broken"));
        Assert.That(game.Runtime.Scenes.Loaded, Has.Count.EqualTo(before));
    }

    [Test]
    public void All_scenes_go_at_once_and_a_second_loader_ends_itself()
    {
        var loader = SceneLoader.GetInstance();
        var second = game.Place(new SceneLoader());
        Assert.That((second.Exists(), SceneLoader.GetInstance()), Is.EqualTo((false, loader)));

        game.Runtime.Assets.AddScene("Room", _ => { });
        var scenes = new[] { Load("Room")!, Load("Room")! };
        game.Run(loader.UnloadSceneAll());
        game.Run(loader.UnloadSceneAll());
        Assert.That(scenes.Select(scene => scene.IsLoaded), Is.All.False);
    }

    private Scene? Load(string key) => game.Run(game.Framework.LoadScene(key));
}
