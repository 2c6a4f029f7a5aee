using System.Numerics;
using Engine.UI;

namespace Game.UI.Battle.Weapons;

/// <summary>Turns the arrow around a round button to the direction in which the joystick points.</summary>
internal static class ArrowAround
{
    public static void Turn(Element arrow, Entity button, Vector2 direction)
    {
        if (direction == Vector2.Zero)
            return;
        direction = Vector2.Normalize(direction);
        var radius = button.Get<Element>()!.Width / 2;
        arrow.Transform.LocalPosition = new Vector3(direction * radius, 0);
        arrow.Transform.LocalAngle = MathF.Atan2(direction.Y, direction.X) * (180 / MathF.PI);
    }
}
