/*
 * Shows one line of dialogue and checks that the first tap completes its letters without
 * confirming, while the second confirms it.
 */
using Game.UI.Common;

namespace Game.Tests.UI;

public sealed class DialogueTests
{
    [Test]
    public void A_line_appears_letter_by_letter_until_a_tap_shows_all_of_it()
    {
        using var game = new TestGame();
        var tutorial = game.PlaceView<UITutorial>();
        tutorial.Entity.SetActive(true);
        var dialogue = tutorial.Entity.GetInChildren<UIDialogue>(includeInactive: true)!;
        dialogue.Entity.SetActive(true);
        dialogue.SetUp(new RowTutorial { Icon = "hero/pilot", Text = "Save_Damaged" });
        // Half a second must show at least one letter but not all of them, or there is nothing
        // left for the first tap.
        game.Step(0.5);
        Assert.That(dialogue.text.ShownLetters, Is.Positive.And.LessThan(dialogue.text.LetterCount));

        game.Tap(dialogue.button);
        Assert.That((dialogue.text.ShownLetters, dialogue.Confirmed), Is.EqualTo((dialogue.text.LetterCount, false)));
        game.Tap(dialogue.button);
        Assert.That(dialogue.Confirmed);
    }
}
