using System.Numerics;
using Engine.Drawing;

namespace Game.Fights.Characters.Figures;

/// <summary>Points the weapon to where the figure aims: the hands move round the body, and the face looks the same way.</summary>
internal sealed class AimPose : Component
{
    private const float Unit = SpriteRenderer.UnitSize;
    private const float BehindFrom = 0.35f;   // when the figure aims higher than this (1 is straight up), hands and weapon are drawn behind it
    private const int Behind = -5;

    public required Recoil recoil;
    public required ABone center;
    public required ABone hand;
    public required SortingGroup weaponOrder;
    public SpriteRenderer? frontHand;
    public SpriteRenderer? backHand;
    public Entity? face;
    public float scale = 1;

    private int weaponInFront;
    private int handInFront;
    private ACharacter? owner;

    protected override void OnCreated()
    {
        owner = Entity.GetInParents<ACharacter>();
        (weaponInFront, handInFront) = (weaponOrder.Order, frontHand?.Order ?? 0);
    }

    protected override void OnAfterFrame(float frameTime)
    {
        var isArmed = owner?.GetCurrentWeapon() != null;
        var direction = center.GetDirection();
        var isBehind = isArmed && direction.Y > BehindFrom;
        weaponOrder.Order = isBehind ? Behind : weaponInFront;
        if (frontHand != null)
            frontHand.Order = isBehind ? Behind + 1 : handInFront;
        if (!isArmed || frameTime <= 0)
            return;   // during a pause the clips don't put the face back, so it would be moved farther in each frame

        var (along, up) = (MathF.Abs(direction.X), direction.Y);
        var raised = MathF.Max(0, up);
        var place = new Vector2(2 + (25 * along) + (24 * raised), 19 + ((20 + (16 * raised)) * up)) * Unit * scale;
        hand.Transform.Position = Entity.Transform.ToWorld(new Vector3(place, 0) + recoil.Arms);
        hand.SetDirection(direction);
        if (frontHand != null)
            frontHand.Transform.Position = hand.Transform.Position;
        if (backHand != null)
            backHand.Transform.Position = hand.Transform.ToWorld(new Vector3(0.22f * scale, 0, 0));
        if (face != null)
            face.Transform.LocalPosition += new Vector3((3 * along) - 1, 3 * up, 0) * Unit;
    }
}
