/*
 * Lets random hands play in parts of a minute and checks after each part that something can still
 * be pressed. Wander drives the frames itself, and while it runs a handler on Log.Written adds the
 * latest actions to each logged error. If nothing becomes pressable in time, it takes a picture
 * and throws with the same story.
 */
using AutoPlayer;
using Engine.UI;
using Game.UI.Common;

namespace GalleryProgram.Tours;

/// <summary>
/// Presses everything at random, minute after minute. Reports which actions have led to errors, and views in which nothing can be pressed any more.
/// </summary>
internal sealed class RandomWalk(Runtime runtime, int seed, Pictures pictures)
{
    private const double PartSec = 60;
    private const double PatienceSec = 30;

    public Dictionary<string, Action<ScriptLine>> Commands => new() { ["wander"] = line => Wander(line.Number(1)) };

    private void Wander(double seconds)
    {
        // The same seed gives the hands the same start for their choices.
        var (hands, start) = (new RandomHands(runtime, seed), runtime.Clock.RealTime);
        Log.Written += TellStory;
        try
        {
            // "wander 150" plays parts of 60, 60 and 30 seconds.
            for (var left = seconds; left > 0 && !runtime.Application.WantsToQuit; left -= PartSec)
            {
                for (var end = runtime.Clock.RealTime + Math.Min(left, PartSec); runtime.Clock.RealTime < end;)
                {
                    StayInGame();
                    hands.Move();
                    runtime.RunFrame(1 / 60.0);
                }
                // Lets go first, so that input still held does not disturb the check that follows.
                hands.LetGo();
                runtime.Run(Wait.Until(() => CanPress() || runtime.Application.WantsToQuit), PatienceSec);
            }
            Console.WriteLine($"{(runtime.Application.WantsToQuit ? "left the game" : Tour.PlaceName)} after {runtime.Clock.RealTime - start:0} s");
        }
        catch (TimeoutException)
        {
            pictures.Take("dead-end");
            throw new TimeoutException($"nothing can be pressed in {Tour.PlaceName} after {hands.Story}");
        }
        finally
        {
            // Log.Written outlives this call, so the handler must go even after an exception.
            Log.Written -= TellStory;
        }

        void TellStory(LogEntry entry)
        {
            if (entry.Level == LogLevel.Error)
                Console.WriteLine($"  after {hands.Story}");
        }
    }

    // Random hands soon find the button that ends the game, and then there is nothing left to press.
    private void StayInGame()
    {
        // Cancels only the box with the exit text; other message boxes are left to the hands.
        if (runtime.Scenes.Find<UIPopupMessageBox>() is { } box && box.IsOpen() && box.text_message.Content == RowText.GetText("ExitGame"))
            box.button_cancel.Click();
    }

    /// <summary>
    /// Either steering or one live, interactable control that can be reached at its center is
    /// enough.
    /// </summary>
    private bool CanPress() => TiedHands.CanSteer(runtime) || runtime.Scenes.FindAll<Control>().Exists(control =>
        control.IsLive && control.IsInteractable && control.Entity.Get<Element>() is { } element && runtime.Interface.CanReach(control.Entity, element.ScreenBox.Center));
}
