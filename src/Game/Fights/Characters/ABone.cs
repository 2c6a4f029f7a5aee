using System.Numerics;

namespace Game.Fights.Characters;

/// <summary>A place on a figure where weapons, views or lights are attached.</summary>
public sealed class ABone : SceneObject
{
    public BoneType boneType;

    private Vector3 direction = Vector3.UnitX;

    public BoneType GetBoneType() => boneType;

    public Vector3 GetDirection() => direction;

    /// <summary>The bone's position on the screen, for views that follow it.</summary>
    public Vector3 GetScreenPosition() =>
        this.GetCamera()?.GetViewCamera() is { } camera ? new Vector3(camera.WorldToScreen(Transform.Position), 0) : Vector3.Zero;

    /// <summary>Turns the bone so that the weapon it holds points in this direction, also on a mirrored figure.</summary>
    public void SetDirection(Vector3 value)
    {
        var length = value.Length();
        if (length <= 0.00001f)
            return;
        direction = value / length;
        var angle = MathF.Atan2(direction.Y, direction.X) * (180 / MathF.PI);
        Transform.Angle = Transform.Scale.X > 0 ? angle : angle - 180;
    }
}
