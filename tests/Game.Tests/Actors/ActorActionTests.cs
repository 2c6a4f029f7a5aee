/*
 * Checks the order in which an actor starts, updates and finishes its actions. Both Recording
 * actions append words to one static string, and Take returns and empties it, so each assertion
 * sees what has happened since the previous one. Then lets the first action add a second in the
 * middle of its own update.
 */
using System.Numerics;

namespace Game.Tests.Actors;

public sealed class ActorActionTests
{
    [Test]
    public void An_action_starts_in_the_frame_after_it_was_added_and_finishes_once()
    {
        using var game = new TestGame();
        var actor = game.Place(new Somebody());
        var first = actor.AddAction<Recording>();
        // The second action is added during an update, so its "start finish" comes only in the
        // next frame. It ends in OnStart and gets no update.
        first.Then = () => actor.AddAction<Recording>().FinishesAtOnce = true;
        game.Step();
        Assert.That(Recording.Take(), Is.EqualTo("start update "));
        game.Step();
        Assert.That(Recording.Take(), Is.EqualTo("start finish update finish "));
        game.Step(0.1);
        Assert.That(Recording.Take(), Is.Empty);
    }

    private sealed class Somebody : Actor
    {
        public override void SetVelocity(Vector3 velocity) { }

        public override Vector3 GetDirection() => Vector3.UnitX;
    }

    private sealed class Recording : ActorAction
    {
        private static string calls = "";
        private int updates;

        public bool FinishesAtOnce { get; set; }

        public Action? Then { get; set; }

        public static string Take()
        {
            var taken = calls;
            calls = "";
            return taken;
        }

        protected override void OnStart()
        {
            calls += "start ";
            isFinished = FinishesAtOnce;
        }

        protected override void OnUpdate(float deltaTime)
        {
            calls += "update ";
            // The first update runs Then, the second ends the action.
            if (updates++ == 0)
                Then?.Invoke();
            else
                isFinished = true;
        }

        protected override void OnFinish() => calls += "finish ";
    }
}
