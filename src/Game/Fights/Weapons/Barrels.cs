using Engine.Drawing;

namespace Game.Fights.Weapons;

/// <summary>Shows how the barrels of a gun turn while it fires, and for a while after its last shot.</summary>
internal sealed class Barrels : Component
{
    private const float PicturesPerSec = 26;
    private const float StopSec = 0.7f;

    public required SpriteRenderer look;
    public required Sprite?[] pictures;

    private float speed;
    private float way;

    protected override void OnCreated() => Enabled = false;

    protected override void OnFrame(float frameTime)
    {
        way += frameTime * speed * PicturesPerSec;
        speed -= frameTime / StopSec;
        look.Sprite = pictures[(int)way % pictures.Length];
        if (speed > 0)
            return;
        Enabled = false;
    }

    /// <param name="newSpeed">1 is the usual one</param>
    public void Turn(float newSpeed) => (speed, Enabled) = (newSpeed, true);
}
