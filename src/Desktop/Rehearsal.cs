using Engine.Display;
using Engine.Storage;
using Engine;
using Game.Platform;
using Game.Play;
using Game.Services.Consent;
using Game.Start;
using Sdk.Remote;
using Zantor;

namespace Desktop;

/// <summary>
/// Goes once through the beginning of the game without a window, as a new player who stands still. After that the first
/// real start finds its sprites drawn, its sounds rendered and its code compiled ahead.
/// </summary>
internal static class Rehearsal
{
    private const int FramesInDungeon = 1200;
    private const int FramesInLobby = 150;
    private const int MostFrames = 20000;

    public static void Play(string cache)
    {
        var folder = Directory.CreateTempSubdirectory("kova-rehearsal-").FullName;
        try
        {
            var data = new DataFolder(folder);
            using var cloud = CloudServices.Current = CloudServices.OpenLocal(data);
            using var runtime = new Runtime(new RuntimeOptions { IsWindowed = true, DataFolder = data, CacheFolder = cache });
            FirebaseRemoteConfigHelper.Instance = new FirebaseRemoteConfigHelper(new FileRemoteConfig(runtime.Assets.PathOf("settings/remote.json")));
            AgreementPrefs.SaveAgreement(terms: true, privacy: true, optional: false);
            GameLauncher.Init();
            runtime.Sound.OpenDevice("dummy");
            var window = new BlindWindow(runtime, 1632, 918);   // as it opens on most displays
            ShowUntil<DungeonMode>(window, FramesInDungeon);
            ((GameFramework)Framework.GetInstance()).GotoLobby();
            ShowUntil<LobbyMode>(window, FramesInLobby);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    // The mode, and so many frames of it.
    private static void ShowUntil<TMode>(BlindWindow window, int frames)
    {
        for (var left = MostFrames; frames > 0 && left > 0; left--)
        {
            window.ShowFrame();
            if (Framework.GetInstance()?.GetCurrentMode() is TMode)
                frames--;
        }
    }
}
