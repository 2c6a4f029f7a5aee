using Sdk.Ads.House.Commercials;

namespace Game.Tests.Ads;

public sealed class CommercialTests
{
    public static IEnumerable<string> Names()
    {
        using var runtime = new Runtime();
        return [.. Commercial.Names()];
    }

    /// <summary>An error would be logged if the script moved a part that its layout lacks, or played a sound that does not exist.</summary>
    [TestCaseSource(nameof(Names))]
    public void A_commercial_plays_to_its_end(string name)
    {
        using var game = new TestGame();
        var commercial = Commercial.Build(name);
        game.Runtime.Scenes.Persistent.Add(commercial.Entity);
        game.Step(commercial.Seconds + 0.1);
        Assert.That(commercial.Seconds, Is.InRange(5, 15));
    }
}
