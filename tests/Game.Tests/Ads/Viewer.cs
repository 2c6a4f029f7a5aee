using Game.Tests.Start;
using Game.UI.Common;
using Game.UI.Store;
using Sdk.Ads;
using Sdk.Ads.House;

namespace Game.Tests.Ads;

/// <summary>A player in front of an advertisement, who presses what he sees.</summary>
internal static class Viewer
{
    private const double Frame = 1 / 60.0;

    public static HouseNetwork Network => (HouseNetwork)QelMaxHelper.Network!;

    /// <summary>Watches an advertisement to its end, or closes it early if impatient. Returns whether the player has earned its reward.</summary>
    public static bool Watch(Runtime runtime, bool isPatient = true)
    {
        var isDone = false;
        for (var left = 30 / Frame; runtime.Interlude is AdScreen screen && left > 0; left--)
        {
            isDone = screen.IsWatched || !screen.HasReward;
            if (screen.question.ActiveSelf)
                runtime.Input.Tap(TestGame.MiddleOf(screen.btnLeave));
            else if (screen.btnClose.Entity.ActiveSelf && (screen.IsWatched || !isPatient))
                runtime.Input.Tap(TestGame.MiddleOf(screen.btnClose));
            runtime.RunFrame(Frame);
        }
        return isDone;
    }

    /// <summary>Agrees to an offered advertisement and watches it, until the game goes on.</summary>
    public static bool Agree(LaunchedGame game, bool isPatient = true)
    {
        var isDone = false;
        game.Views.FindPopup<UIPopupAdConfirm>()!.btnConfirm.Click();
        for (var left = 60 / Frame; IsCovered(game) && left > 0; left--)
        {
            game.Runtime.RunFrame(Frame);
            isDone |= Watch(game.Runtime, isPatient);
        }
        return isDone;
    }

    /// <summary>Whether the game is covered because it waits for the network.</summary>
    public static bool IsCovered(LaunchedGame game) => game.Runtime.Scenes.Find<UIWaitNetwork>() != null;

    /// <summary>Waits until the network has something to show.</summary>
    public static void WaitForOffer(LaunchedGame game)
    {
        Network.Mood = HouseMood.Full;
        game.RunUntil(() => QelMaxHelper.IsAdReady(EAdType.REWARDED_VIDEO));
    }
}
