/*
 * Starts the whole game, ends it during a rewarded advertisement and starts it again with the
 * profile that was left. The difference in gems and the message on the screen together tell what
 * the player experiences. He must find either the reward or the message, not both and not neither.
 */
using Game.Play;
using Game.Services.Ads;
using Game.Tests.Start;
using Game.UI.Common;
using Game.UI.Store;

namespace Game.Tests.Ads;

/// <summary>Ends the game in the middle of an advertisement. The player must not lose a reward without being told, or get it twice.</summary>
public sealed class BrokenOffTests
{
    private const int Reward = 7;

    private readonly TemporaryFolder folder = new();

    [TearDown]
    public void Delete() => folder.Dispose();

    [TestCase(false, false, ExpectedResult = "told why not")]
    [TestCase(true, false, ExpectedResult = "paid")]
    [TestCase(false, true, ExpectedResult = "told why not")]
    [TestCase(true, true, ExpectedResult = "told why not")]
    public string The_player_finds_his_reward_or_hears_why_there_is_none(bool isSeenToItsEnd, bool isKilled)
    {
        var profile = Path.Combine(folder.Path, "profile");
        int gems;
        using (var game = Start(profile))
        {
            gems = Gems;
            Viewer.WaitForOffer(game);
            // The reward is paid only in this callback, so it depends on the request being
            // answered before the game has ended.
            game.Framework.GetService<AdService>()!.ShowRewarded(AdPlacement.FreeItem, isWatched => Give(isWatched ? Reward : 0));
            game.Views.FindPopup<UIPopupAdConfirm>()!.btnConfirm.Click();
            game.RunUntil(() => game.Runtime.Interlude != null);
            // CommercialTests keeps commercials between 5 and 15 seconds, so 20 reach the end and
            // 2 do not.
            game.Step(isSeenToItsEnd ? 20 : 2);
            // The next start reads the profile that Kill returns. The first game is still closed
            // in the usual way below.
            if (isKilled)
                profile = game.Kill();
            game.Runtime.Application.Quit();
            game.RunUntil(game.Runtime.Application.IsReadyToEnd);
        }
        using var next = Start(profile);
        var isTold = false;
        // Waits up to ten seconds for the message. A paid reward uses them all, which shows that
        // no message came as well.
        for (var waited = 0; waited < 100 && !isTold; waited++)
        {
            next.Step(0.1);
            isTold = next.Runtime.Scenes.Find<UIToastMessage>() is { Entity.ActiveInHierarchy: true } toast && toast.messageText.Content == RowText.GetText("Ads_BrokenOff");
        }
        // Other outcomes are returned as they are, such as "(7, True)" for a reward with a
        // message, so that a failure explains itself.
        return (Gems - gems, isTold) switch
        {
            (Reward, false) => "paid",
            (0, true) => "told why not",
            var other => $"{other}",
        };
    }

    private static int Gems => DataBase.Current.GetLobby().GetInventory().GetAmount(ItemIds.Cash);

    private static void Give(int gems) => DataBase.Current.GetLobby().GetInventory().AddItem(ItemIds.Cash, gems);

    private static LaunchedGame Start(string folder)
    {
        var game = new LaunchedGame(folder);
        game.RunUntil(() => game.Mode is DungeonMode { Player: not null });
        return game;
    }
}
