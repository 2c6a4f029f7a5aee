using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Tweens;

namespace Game.Fights.Weapons.Arsenal;

/// <summary>The looks of pools on the floor that hurt: fire flickers, syrup shines and dries, flour drifts away.</summary>
internal static class PoolLooks
{
    private const float UsualRadius = 0.7f;

    public static IEnumerable<ParticleSystem> Of(string kind, float radius, float seconds) => kind switch
    {
        "bees" => [Swarm(radius)],
        "syrup" => [Puddle("fx/syrup-puddle", radius, seconds)],
        "icing" => [Puddle("fx/icing-puddle", radius, seconds), Flicker("fire", radius * 0.8f)],
        "flour" => [Cloud(radius)],
        "poison" => [Flicker(kind, radius, SortingLayer.OnGround)],   // mould would hide the hero who stands in it, and the marks below him
        _ => [Flicker(kind, radius)],
    };

    private static ParticleSystem Flicker(string kind, float radius, SortingLayer layer = SortingLayer.Effect) => new()
    {
        Layer = layer,
        Frames = [.. Enumerable.Range(1, 4).Select(number => Find($"fx/{kind}-{number}"))],
        Burst = 6,
        Rate = 14 * radius / UsualRadius,
        Radius = radius * 0.8f,
        Speed = 0,
        Size = (0.6f, 0.9f),
        Life = (0.4f, 0.7f),
    };

    private static ParticleSystem Swarm(float radius) => new()
    {
        Frames = [Find("fx/bullet")],
        Burst = 6,
        Rate = 14 * radius / UsualRadius,
        Radius = radius * 0.8f,
        Speed = (1, 2),
        FacesFlight = true,
        Size = 0.4f,
        Life = (0.4f, 0.7f),
    };

    // A pool that is a single picture: it spreads at once, and shrinks at the end.
    private static ParticleSystem Puddle(string sprite, float radius, float seconds) => new()
    {
        Frames = [Find(sprite)],
        Layer = SortingLayer.OnGround,
        Burst = 1,
        Speed = 0,
        Spread = 0,
        FacesFlight = true,
        Size = radius / UsualRadius,
        Life = seconds,
        SizeOverLife = Curves.Points(Ease.OutQuad, (0, 0.3f), (0.08f, 1.05f), (0.7f, 1), (1, 0.5f)),
        AlphaOverLife = Curves.Points(Ease.Linear, (0, 1), (0.85f, 1), (1, 0)),
    };

    private static ParticleSystem Cloud(float radius) => new()
    {
        Frames = [Find("fx/flour-cloud")],
        Burst = 7,
        Rate = 6 * radius / UsualRadius,
        Radius = radius * 0.6f,
        Speed = (0.1f, 0.35f),
        Drag = 0.5f,
        Size = (0.7f, 1.1f),
        Spin = (-25, 25),
        Life = (0.9f, 1.5f),
        Pull = new Vector2(0.15f, 0.1f),
        SizeOverLife = Curves.Line(0.6f, 1.25f, Ease.OutQuad),
        AlphaOverLife = Curves.Points(Ease.Linear, (0, 0), (0.15f, 0.85f), (0.6f, 0.7f), (1, 0)),
    };

    private static Sprite? Find(string name) => Runtime.Current.Sprites.Find(name);
}
