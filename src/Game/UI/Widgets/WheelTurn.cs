using System.Numerics;
using Engine.Tweens;
using Game.Sound;

namespace Game.UI.Widgets;

/// <summary>Turns the disc of a wheel until one of its fields is at the top. The fields stay upright.</summary>
internal sealed class WheelTurn
{
    private const float Seconds = 2.6f;
    private const float FirstSec = 0.25f;
    private const float LeastTickSec = 0.09f;   // the shortest time between two ticks; when pegs pass faster, a steady noise is played instead

    private readonly Transform disc;
    private readonly Transform[] fields;
    private readonly Vector2[] places;   // places of the fields around the middle of the wheel
    private readonly Vector2 middle;
    private readonly ASound turning;
    private readonly ASound tick;
    private readonly ASound stop;
    private float length;
    private float time = Seconds;
    private int passed;
    private float sincePeg;

    public WheelTurn(Transform disc, IEnumerable<UIObject> fields, Entity sounds)
    {
        this.disc = disc;
        this.fields = [.. fields.Select(field => field.Transform)];
        var places = this.fields.Select(field => ToPlane(field.LocalPosition)).ToArray();
        middle = places.Aggregate(Vector2.Zero, (sum, place) => sum + place) / places.Length;
        this.places = [.. places.Select(place => place - middle)];
        turning = AddSound(sounds, "turn");
        tick = AddSound(sounds, "tick");
        stop = AddSound(sounds, "stop");
    }

    public bool IsTurning => time < Seconds;

    /// <summary>Whether the wheel has only just begun to turn. A press, or the second half of a double click, may then belong to what has started it.</summary>
    public bool HasJustBegun => time < FirstSec;

    public float Speed { get; set; } = 1;

    /// <summary>Starts the wheel, so that it stops at a field. A higher variant makes more turns.</summary>
    public void Start(int landing, int variant)
    {
        var way = AngleOf(places[landing]) - AngleOf(places[0]);
        length = (way + MathF.Tau) % MathF.Tau + (MathF.Tau * (4 + variant));
        (time, passed, sincePeg, Speed) = (0, 0, 0, 1);
        turning.PlayUiSound(true);
        Place(0);
    }

    public void Stop() => time = Seconds;

    public void Tick(float deltaTime)
    {
        sincePeg += Math.Min(deltaTime, LeastTickSec / 2);   // limited, because after a single long frame the wheel would sound as if it were slow
        time = Math.Min(time + (deltaTime * Speed), Seconds);
        Place(length * Ease.OutCubic.Apply(time / Seconds));
        if (IsTurning)
            return;
        turning.PlayUiSound(false);
        stop.PlayUiSound(true);
    }

    private static ASound AddSound(Entity parent, string moment)
    {
        var sound = SoundKit.AddSound(parent, nameof(WheelTurn), moment);
        sound.enablePlaySound = false;
        return sound;
    }

    private static Vector2 ToPlane(Vector3 point) => new(point.X, point.Y);

    private static float AngleOf(Vector2 place) => MathF.Atan2(place.Y, place.X);

    private void Place(float angle)
    {
        disc.LocalAngle = -angle * 180 / MathF.PI;
        var turn = Matrix3x2.CreateRotation(-angle);
        for (var i = 0; i < fields.Length; i++)
            fields[i].LocalPosition = new Vector3(middle + Vector2.Transform(places[i], turn), 0);
        var now = (int)(angle / MathF.Tau * fields.Length);
        if (now == passed)
            return;
        if (sincePeg >= LeastTickSec)
        {
            turning.PlayUiSound(false);
            tick.PlayUiSound(true);
        }
        (passed, sincePeg) = (now, 0);
    }
}
