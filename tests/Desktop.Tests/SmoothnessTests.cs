using Engine.Display;
using Engine.Storage;
using Engine;
using Game.Platform;
using Game.Play;
using Game.Services.Consent;
using Game.Start;
using Game.UI.Start;
using Sdk.Remote;
using Assert = NUnit.Framework.Assert;
using Framework = Zantor.Framework;

namespace Desktop.Tests;

/// <summary>
/// Checks that frames do not wait for work that could have been done before. It counts the work, because times differ between machines;
/// <c>bench/Evening</c> measures the times.
/// </summary>
public sealed class SmoothnessTests
{
    private const double PlayedSeconds = 150;   // enough for the lesson, the lobby and the first rooms of a dungeon
    private const int MostSprites = 5;          // the number of sprites that a frame may wait for

    [Test]
    public void Whatever_a_player_sees_was_made_before()
    {
        using var folder = new TemporaryFolder();
        var data = new DataFolder(folder.Path);
        using var cloud = CloudServices.Current = CloudServices.OpenLocal(data);
        using var runtime = new Runtime(new RuntimeOptions { RandomSeed = 1, DataFolder = data });
        FirebaseRemoteConfigHelper.Instance = new FirebaseRemoteConfigHelper(new FileRemoteConfig(runtime.Assets.PathOf("settings/remote.json")));
        AgreementPrefs.SaveAgreement(terms: true, privacy: true, optional: false);
        runtime.Painter.DrawsAhead = true;
        GameLauncher.Init();
        var waitedFor = new List<string>();
        runtime.Painter.Atlas.Missed = sprite => waitedFor.Add(sprite.Name);
        var window = new BlindWindow(runtime, 960, 540);
        var player = new AutoPlayer.Player(runtime, seed: 1);
        var modes = new HashSet<Type>();
        Assert.Multiple(() =>
        {
            while (runtime.Clock.RealTime < PlayedSeconds)
            {
                player.Think();
                window.ShowFrame();
                var mode = Framework.GetInstance()?.GetCurrentMode();
                if (mode is PlayMode && runtime.Scenes.Find<UILoading>() == null)
                {
                    modes.Add(mode.GetType());
                    Assert.That(waitedFor, Has.Count.AtMost(MostSprites), $"{mode.GetCurrentPage()?.GetType().Name}, {runtime.Clock.RealTime:0.0} s: {string.Join(' ', waitedFor)}");
                }
                waitedFor.Clear();
            }
        });
        Assert.That(modes, Is.EquivalentTo(new[] { typeof(DungeonMode), typeof(LobbyMode) }), "how far the computer player has come");
    }
}
