using System.Numerics;
using Engine.Animation;

namespace Engine.Drawing;

/// <summary>A range from which each particle gets a random value.</summary>
public readonly record struct Between(float From, float To)
{
    public static implicit operator Between(float value) => new(value, value);

    public static implicit operator Between((float From, float To) values) => new(values.From, values.To);

    internal float Pick() => Runtime.Current.Random.Range(From, To);
}

/// <summary>
/// Many small sprites that fly, turn and fade, for sparks, smoke and fire. Starts when it is switched on. When its last particle is gone it
/// sends <c>OnParticleSystemStopped</c> to its entity and the parents.
/// </summary>
public sealed class ParticleSystem : Renderer
{
    private const int FewestParticles = 16;

    private static readonly Curve still = Curves.Still(1);
    private static readonly Curve fading = Curves.Line(1, 0, Tweens.Ease.InQuad);

    private Particle[] particles = [];
    private int count;
    private float time;
    private float owed;
    private bool isPlaying;
    private Vector2 last;

    public ParticleSystem() => Layer = SortingLayer.Effect;

    /// <summary>The sprites that a particle shows one after another during its life.</summary>
    public required Sprite?[] Frames
    {
        get;
        set
        {
            field = value;
            ExpectFrames();
        }
    }

    /// <summary>Whether each particle keeps one random frame instead of showing them all.</summary>
    public bool PicksFrame { get; set; }

    /// <summary>The number of particles that start at once.</summary>
    public int Burst { get; set; } = 8;

    /// <summary>The number of further particles in each second.</summary>
    public float Rate { get; set; }

    /// <summary>How long new particles come; for ever when it is 0 and there is a rate.</summary>
    public float Seconds { get; set; }

    /// <summary>How long a particle lives, in seconds.</summary>
    public Between Life { get; set; } = 0.4f;

    /// <summary>The speed of a new particle, in world units a second.</summary>
    public Between Speed { get; set; } = (1, 2);

    /// <summary>Roughly the share of its speed that a particle loses in a second.</summary>
    public float Drag { get; set; } = 3;

    /// <summary>The size relative to that of the sprite.</summary>
    public Between Size { get; set; } = 1;

    /// <summary>The angle in degrees within which particles fly; its middle is the direction of the entity's x axis.</summary>
    public float Spread { get; set; } = 360;

    /// <summary>Particles start within this distance of the entity.</summary>
    public float Radius { get; set; }

    /// <summary>Whether particles start at <see cref="Radius"/> and fly to the middle, not away from it.</summary>
    public bool Gathers { get; set; }

    /// <summary>How fast a particle turns, in degrees a second.</summary>
    public Between Spin { get; set; } = 0;

    /// <summary>Whether particles point in the direction of their flight; otherwise their angle is random.</summary>
    public bool FacesFlight { get; set; }

    /// <summary>Added to the speed of each particle every second, for example to let smoke rise.</summary>
    public Vector2 Pull { get; set; }

    /// <summary>Whether particles already in the air move with the entity.</summary>
    public bool Follows { get; set; }

    public Curve SizeOverLife { get; set; } = still;

    public Curve AlphaOverLife { get; set; } = fading;

    public Blend Blend { get; set; }

    public bool HasEnded => !isPlaying && count == 0;

    /// <summary>Starts again in the next frame, from the place that the entity has then. Particles still in the air are removed.</summary>
    public void Play() => (count, time, owed, isPlaying) = (0, 0, Burst, true);

    /// <summary>Like <see cref="Play"/>, but the first particles appear in this frame.</summary>
    public void PlayAtOnce()
    {
        Play();
        GoAlong();
        GoOn(0);
    }

    public void Clear() => (count, isPlaying) = (0, false);

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        ExpectFrames();
        Play();
    }

    protected internal override void OnDisabled()
    {
        Clear();
        base.OnDisabled();
    }

    protected internal override void OnFrame(float frameTime)
    {
        if (HasEnded)
            return;
        GoAlong();
        Move(frameTime);
        if (isPlaying)
            GoOn(frameTime);
        if (HasEnded)
            Entity.SendUpwards("OnParticleSystemStopped");
    }

    private void ExpectFrames()
    {
        foreach (var frame in Frames)
            Runtime.Current.Painter.Expect(frame);
    }

    protected internal override Rect FindBounds()
    {
        if (count == 0)
            return default;
        var (low, high) = (particles[0].Place, particles[0].Place);
        for (var i = 1; i < count; i++)
            (low, high) = (Vector2.Min(low, particles[i].Place), Vector2.Max(high, particles[i].Place));
        const float Margin = 1;
        return new Rect(low.X - Margin, low.Y - Margin, high.X - low.X + (2 * Margin), high.Y - low.Y + (2 * Margin));
    }

    protected internal override void Draw(Batch batch)
    {
        var color = ShownColor;
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            var age = particle.Age / particle.Life;
            var frame = PicksFrame ? particle.Frame : Math.Min((int)(age * Frames.Length), Frames.Length - 1);
            if (Frames[frame] is not { } sprite)
                continue;
            var (sin, cos) = MathF.SinCos(particle.Angle * (MathF.PI / 180));
            var size = particle.Size * SizeOverLife(age);
            var matrix = new Matrix3x2(cos * size, sin * size, -sin * size, cos * size, particle.Place.X, particle.Place.Y);
            batch.Draw(sprite, matrix, sprite.Box(SpriteRenderer.UnitSize), color.WithAlpha(color.A * AlphaOverLife(age)), Blend);
        }
    }

    private void GoAlong()
    {
        var here = new Vector2(Transform.Position.X, Transform.Position.Y);
        var way = Follows ? here - last : default;
        last = here;
        for (var i = 0; way != default && i < count; i++)
            particles[i].Place += way;
    }

    private void Move(float frameTime)
    {
        var slowing = 1 / (1 + (Drag * frameTime));
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += frameTime;
            if (particle.Age >= particle.Life)
            {
                particles[i--] = particles[--count];
                continue;
            }
            particle.Speed = (particle.Speed + (Pull * frameTime)) * slowing;
            particle.Place += particle.Speed * frameTime;
            particle.Angle += particle.Spin * frameTime;
        }
    }

    private void GoOn(float frameTime)
    {
        time += frameTime;
        for (owed += Rate * frameTime; owed >= 1; owed--)
            Emit();
        isPlaying = Rate > 0 && (Seconds <= 0 || time < Seconds);
    }

    private void Emit()
    {
        if (count == particles.Length)
            Array.Resize(ref particles, Math.Max(FewestParticles, count * 2));
        var random = Runtime.Current.Random;
        var angle = MathF.Atan2(Transform.Right.Y, Transform.Right.X) + (random.Range(-Spread / 2, Spread / 2) * (MathF.PI / 180));
        var way = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
        var scale = Transform.Scale.Y;
        particles[count++] = new Particle
        {
            Place = new Vector2(Transform.Position.X, Transform.Position.Y) + ((Gathers ? -way : random.InsideUnitCircle()) * Radius * scale),
            Speed = way * Speed.Pick() * scale,
            Angle = FacesFlight ? angle * (180 / MathF.PI) : Spin == 0 ? 0 : random.Range(0f, 360f),
            Spin = Spin.Pick(),
            Size = Size.Pick() * scale,
            Life = MathF.Max(0.01f, Life.Pick()),
            Frame = PicksFrame ? random.Range(0, Frames.Length) : 0,
        };
    }

    private struct Particle
    {
        public Vector2 Place, Speed;
        public float Angle, Spin, Size, Age, Life;
        public int Frame;
    }
}
