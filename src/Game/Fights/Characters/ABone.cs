using System.Numerics;

namespace Game.Fights.Characters;

/// <summary>A place on a figure that weapons, views and lights hold on to.</summary>
public sealed class ABone : SceneObject
{
    public BoneType boneType;

    private Vector3 direction = Vector3.UnitX;

    public BoneType GetBoneType() => boneType;

    public Vector3 GetDirection() => direction;

    /// <summary>Where the player sees it, for the views that follow it.</summary>
    public Vector3 GetScreenPosition() =>
        this.GetCamera()?.GetViewCamera() is { } camera ? new Vector3(camera.WorldToScreen(Transform.Position), 0) : Vector3.Zero;

    /// <summary>Turns it so that what it carries points there, also on a mirrored figure.</summary>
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
