using Engine.Drawing;
using Game.Sound;

namespace Game.Fights.Weapons;

/// <summary>Barrels that turn while a gun fires, faster and faster, and for a while after its last shot.</summary>
internal sealed class Barrels : Component
{
    private const float PicturesPerSec = 26;
    private const float StopSec = 0.7f;
    private const float Slowest = 0.4f;
    private const float Fastest = 1.1f;
    private const double RestSec = 0.6;   // after which they begin anew

    public required SpriteRenderer look;
    public required Sprite?[] pictures;
    public required float spinUpSec;
    public AAfxSound? spinSound;

    private double nextShot;
    private float spin;    // from 0 to 1: how far they have come
    private float speed;
    private float way;

    protected override void OnCreated()
    {
        Enabled = false;
        foreach (var picture in pictures.Reverse())
            look.Sprite = picture;   // what a renderer has been given is drawn before it is seen
    }

    protected override void OnFrame(float frameTime)
    {
        way += frameTime * speed * PicturesPerSec;
        speed -= frameTime / StopSec;
        look.Sprite = pictures[(int)way % pictures.Length];
        if (speed > 0)
            return;
        Enabled = false;
    }

    /// <summary>Called with each shot. Answers how many times as fast as usual the next one follows.</summary>
    /// <param name="interval">the usual one, in seconds</param>
    public float TurnFaster(float interval)
    {
        var now = Runtime.Current.Clock.GameTime;
        if (now - nextShot > RestSec)
        {
            spin = 0;
            spinSound?.PlaySound(true);
        }
        var factor = Slowest + ((Fastest - Slowest) * spin);
        (speed, Enabled) = (factor, true);
        nextShot = now + (interval / factor);
        spin = MathF.Min(1, spin + (interval / factor / spinUpSec));
        return factor;
    }
}
