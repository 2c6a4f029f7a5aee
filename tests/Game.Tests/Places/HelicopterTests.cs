using System.Numerics;
using Engine.Drawing;
using Game.Places.WorldMap.Travel;

namespace Game.Tests.Places;

public sealed class HelicopterTests
{
    [Test]
    public void A_flight_lasts_a_second_and_bars_others()
    {
        using var game = new TestGame();
        var helicopter = Build(game);
        var (arrived, other) = (false, false);
        var flight = helicopter.MoveTo(Vector3.Zero, new Vector3(8, 0, 0), 0.5f, () => arrived = true);
        helicopter.MoveTo(Vector3.Zero, new Vector3(-8, 0, 0), 0.5f, () => other = true).Forget();
        game.Step(0.5);
        Assert.That(helicopter.Transform.Position.X, Is.EqualTo(4).Within(0.3f));
        Assert.That(helicopter.GetRootPosition().Y, Is.EqualTo(0.5f).Within(0.02f), "the top of the arc");
        game.Step(0.6);
        Assert.That((flight.IsCompleted, arrived, other, helicopter.Transform.Position.X), Is.EqualTo((true, true, false, 8f)));
    }

    [Test]
    public void The_rope_lets_a_hero_down_and_pulls_him_up()
    {
        using var game = new TestGame();
        var rope = Build(game).rope;
        rope.Entity.SetActive(true);
        rope.ResetRope();
        rope.StartDeploy();
        game.Step(0.6);
        Assert.That(rope.CurrentLength, Is.EqualTo(2));

        var hero = game.Place(new Rider());
        rope.AttachAndDescend(hero.Entity, 0);
        game.Step(1.15);
        Assert.That(rope.IsCarrying, "1.85 units take 1.23 seconds");
        game.Step(0.15);
        Assert.That(rope.IsCarrying, Is.False);
        var low = hero.Transform.Position.Y;
        Assert.That(low, Is.EqualTo(-1.85f).Within(0.1f));

        rope.AttachAndClimb(hero.Entity);
        game.Step(1);
        Assert.That(hero.Transform.Position.Y - low, Is.EqualTo(1).Within(0.15f));
        Assert.That(rope.CurrentLength, Is.EqualTo(-hero.Transform.Position.Y + rope.slackBelowHero).Within(0.15f), "the rest is pulled in");
    }

    [Test]
    public void A_helicopter_that_has_pulled_its_rope_in_comes_back_without_one()
    {
        using var game = new TestGame();
        var helicopter = Build(game);
        var line = helicopter.rope.Entity.Add(new LineRenderer());
        var seen = new List<bool>();
        for (var visit = 0; visit < 2; visit++)
        {
            helicopter.Show();
            game.Step(0.1);
            seen.Add(line.PointCount > 0);
            helicopter.RopeDrop(null).Forget();
            game.Step(0.1);
            seen.Add(line.PointCount > 0);
        }
        Assert.That(seen, Is.EqualTo([false, true, false, true]));
    }

    private static AHelicopter Build(TestGame game)
    {
        var entity = new Entity("Helicopter");
        var root = new Entity("Root", entity);
        var helicopter = new AHelicopter { model = new Entity("Model", root), root = root, rope = new Entity("Rope", entity).Add(new ARope()) };
        entity.Add(helicopter);
        game.Runtime.Scenes.Persistent.Add(entity);
        return helicopter;
    }

    private sealed class Rider : SceneObject;
}
