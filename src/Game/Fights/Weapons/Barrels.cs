using Engine.Drawing;
using Game.Sound;

namespace Game.Fights.Weapons;

/// <summary>The barrels of a gun that turn faster and faster while it fires, and for a while after the last shot.</summary>
internal sealed class Barrels : Component
{
    private const float PicturesPerSec = 26;
    private const float StopSec = 0.7f;
    private const float Slowest = 0.4f;
    private const float Fastest = 1.1f;
    private const double RestSec = 0.6;   // after a pause of this length the barrels start slowly again

    public required SpriteRenderer look;
    public required Sprite?[] pictures;
    public required float spinUpSec;
    public AAfxSound? spinSound;

    private double nextShot;
    private float spin;    // how close the barrels are to full speed, from 0 to 1
    private float speed;
    private float way;

    protected override void OnCreated()
    {
        Enabled = false;
        foreach (var picture in pictures.Reverse())
            look.Sprite = picture;   // shows each picture once before the fight, as the renderer needs time when it first gets a picture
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

    /// <summary>Called at each shot. Returns how many times as fast as usual the gun now fires.</summary>
    /// <param name="interval">the usual time between two shots, in seconds</param>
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
