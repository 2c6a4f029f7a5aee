using System.Numerics;
using Game.Fights.Characters;

namespace Game.Cameras;

/// <summary>Follows the hero through a run, and looks ahead to his target or in the direction of his way.</summary>
public sealed class DungeonCamera : CameraUpdater
{
    private const float BossBar = 0.22f;   // the part of the upper half of the picture that a boss's health bar covers
    private const float Panels = 0.3f;     // the part of the lower half that the weapon buttons cover
    private const float EdgeDistance = 1;
    private const float UsualWidth = 5.3f; // half of what a 4:3 window shows; in narrower ones the camera is faster, to keep the hero in view

    public Vector2 offsetPosition;   // how far the camera looks away from the hero, as factors on the camera's size
    public float noneTargetSpeed = 1;
    public float movingFireSpeed = 2;
    public float fixedFireSpeed = 2;
    public float noneTargetDistance = 1;
    public float moveingFireWeight = 0.2f;
    public float fixedFireWeight = 0.5f;

    private ACharacter? boss;

    public Vector3 GetOffset() => new(offsetPosition, 0);

    public override void SetUp() => Rig?.ResetOrthographicSize();

    public override void UpdateCamera(float deltaTime)
    {
        if (Rig is not { } rig || rig.GetTarget() is not ACharacter character)
            return;
        var size = rig.GetOrthographicSize();
        var (focus, speed) = FindFocus(character);
        focus += GetOffset() * size;
        if (FindBoss(character)?.GetBone(BoneType.UIHp) is { } top)
            focus.Y = MathF.Min(MathF.Max(focus.Y, top.Transform.Position.Y - (size * (1 - BossBar))), character.GetCenterPosition().Y + (size * (1 - Panels)));
        var (screen, middle) = (Runtime.Current.Screen, character.GetCenterPosition().X);
        var halfWidth = screen.Width / screen.Height * size;
        var lead = MathF.Max(halfWidth - EdgeDistance, 0);
        focus.X = Math.Clamp(focus.X, middle - lead, middle + lead);
        speed *= MathF.Max(1, UsualWidth / halfWidth);
        var place = Vector3.Lerp(Transform.Position, focus, Math.Clamp(speed * deltaTime, 0, 1));
        Transform.Position = rig.GetCameraCollider()?.ClampPosition(place, size) ?? place;
    }

    // Finds the boss to keep in view, also while the hero first has to fight the boss's guards.
    private ACharacter? FindBoss(ACharacter character)
    {
        if (character.GetTarget() is ACharacter target && target.GetHitterType() == HitterType.Boss)
            boss = target;
        else if (boss is not { } last || !last.Exists() || !last.IsActive() || !(last.GetHp() > 0))
            boss = null;
        return boss;
    }

    private (Vector3 Focus, float Speed) FindFocus(ACharacter character)
    {
        var center = character.GetCenterPosition();
        if (character.GetTarget() is not { } target)
            return (center + (character.GetVelocity().ToUnit() * noneTargetDistance), noneTargetSpeed);
        if (character.GetCurrentWeapon() is not { } weapon)
            return (center, noneTargetSpeed);
        var way = target.GetAimPoint() - center;
        return weapon.GetCategory() == WeaponCategory.Fixed
            ? (center + (way * fixedFireWeight), fixedFireSpeed)
            : (center + (way * moveingFireWeight), movingFireSpeed);
    }
}
