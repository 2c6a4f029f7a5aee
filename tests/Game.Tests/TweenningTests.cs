using System.Numerics;
using Engine.Drawing;
using Zantor.Tweens;

namespace Game.Tests;

public sealed class TweenningTests
{
    [Test]
    public void They_wait_move_stay_and_put_back_what_was_there()
    {
        using var game = new TestGame();
        var entity = game.Runtime.Scenes.Persistent.Add(new Entity("thing"));
        entity.Transform.LocalScale = new Vector3(3);
        var sprite = entity.Add(new SpriteRenderer { Color = Color.Black });
        entity.Add(new TweenningScale { start = 1, end = 2, wait = 0.5f });
        entity.Add(new TweenningColor { end = Color.Clear, wait = 0.5f });
        (float, Color) Look() => (entity.Transform.LocalScale.Y, sprite.Color);

        game.Step(0.4);
        Assert.That(Look(), Is.EqualTo((1f, Color.White)));
        game.Step(0.6);
        Assert.That(entity.Transform.LocalScale.X, Is.InRange(1.1f, 1.9f));
        game.Step(2);
        Assert.That(Look(), Is.EqualTo((2f, Color.Clear)));

        entity.SetActive(false);
        Assert.That(Look(), Is.EqualTo((3f, Color.Black)));
        entity.SetActive(true);
        Assert.That(Look(), Is.EqualTo((1f, Color.White)));
    }
}
