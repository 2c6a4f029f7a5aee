using System.Globalization;
using System.Numerics;
using Engine.Drawing;

namespace Game.Fights.Weapons.Aims;

/// <summary>Builds the red marks on the floor that warn the player of attacks.</summary>
internal static class AimKit
{
    private const float LineStep = 1;        // the length of the picture of a line
    private const float LineWidth = 0.7f;    // how much narrower a line is than its picture
    private const float PictureWidth = 0.88f;
    private const float ConeLength = 2;      // the length of the picture of a cone
    private const float FanLength = 4;
    private const int Slices = 16;
    private const float SliceDegrees = 6;
    private const float RaysLength = 2;

    private static readonly Color red = Color.Parse("#ff2e63");

    /// <summary>
    /// Builds a mark from the name of its shape and its size. At the target: "Circle" (as large as the blast), "Spot/2", "Aid" (for
    /// healing) and "Parabola" (the arc of a throw). From the attacker on: "Ring/2", "Line/5", "Line/9/2.4" (with a width), "Cord/9"
    /// (a line that ends at the target), "Wheel/7" (four lines, with the target between two of them), "Cone/1.5", "Fan/8" and
    /// "Rays/2" (in all directions).
    /// </summary>
    public static Entity? Build(string name)
    {
        var words = name.Split('/');
        var (size, width) = (NumberAt(1, otherwise: 1), NumberAt(2, otherwise: 0));
        var root = new Entity("Aim/" + name);
        switch (words[0])
        {
            case "Circle":
                root.Add(Circle(new AAim(), root));
                break;
            case "Ring" or "Spot":
                var ring = root.Add(Circle(words[0] == "Ring" ? new AAimDirection { Size = size } : new AAim { Size = size }, root));
                ring.areaTransform = null;   // these marks have a fixed size, which the size of the attack must not change
                root.Children[0].Transform.LocalScale = new Vector3(size);
                break;
            case "Aid":
                root.Add(Circle(new AAim { IsHarmless = true }, root, "fx/aid-round"));
                break;
            case "Line" or "Cord":
                root.Add(new AAimLine { Shape = AimShape.Line, Width = width, EndsAtAim = words[0] == "Cord" }).SetParts(AddLine(root, size, width));
                break;
            case "Wheel":
                for (var way = 0; way < 4; way++)
                {
                    var arm = new Entity("Arm", root);
                    arm.Transform.LocalAngle = way * 90;
                    AddLine(arm, size);
                }
                root.Add(new AAimDirection { Shape = AimShape.Cross, Size = size, Turn = 45 });
                break;
            case "Cone":
                AddPart(root, "fx/warning-cone", 0, new Vector3(size / ConeLength));
                root.Add(new AAimDirection { Shape = AimShape.Cone, Size = size });
                break;
            case "Fan":
                root.Add(new AAimFan { Shape = AimShape.Fan, Size = size, EndsWithShot = true }).SetSlices([.. Enumerable.Range(0, Slices).Select(i => AddSlice(root, SliceDegrees * (i - ((Slices - 1) / 2f))))], FanLength);
                break;
            case "Rays":
                AddPart(root, "fx/warning-rays", 0, new Vector3(size / RaysLength));
                root.Add(new AAim { Size = size, isAtAttacker = true, EndsWithShot = true });
                break;
            case "Parabola":
                root.Add(new LineRenderer { StartWidth = 0.04f, EndWidth = 0.09f, StartColor = red.WithAlpha(0.25f), EndColor = red.WithAlpha(0.85f) });
                root.Add(new AAimParabola());
                break;
            default:
                return null;
        }
        return root;

        float NumberAt(int place, float otherwise) => words.Length > place ? float.Parse(words[place], CultureInfo.InvariantCulture) : otherwise;
    }

    private static SpriteRenderer[] AddLine(Entity parent, float length, float width = 0)
    {
        const float Rest = 0.01f;   // if less than this is left of the line, no further picture is added
        var scale = width > 0 ? new Vector3(width / PictureWidth) : new Vector3(length / MathF.Round(length), LineWidth, 1);
        var parts = new List<SpriteRenderer>();
        for (var place = 0f; place < length - Rest; place += LineStep * scale.X)
            parts.Add(AddPart(parent, place + (LineStep * scale.X) < length - Rest ? "fx/warning-line" : "fx/warning-line-end", place, scale).Get<SpriteRenderer>()!);
        return [.. parts];
    }

    private static Entity AddSlice(Entity parent, float degrees)
    {
        var slice = AddPart(parent, "fx/warning-slice", 0, Vector3.One);
        slice.Transform.LocalAngle = degrees;
        AddPart(slice, "fx/warning-slice-rim", 0, Vector3.One);
        return slice;
    }

    // A circle that fills until the blast comes.
    private static AAim Circle(AAim aim, Entity root, string sprite = "fx/warning-round")
    {
        aim.areaTransform = AddPart(root, sprite, 0, Vector3.One);
        aim.gaugeTransform = AddPart(aim.areaTransform, sprite + "-fill", 0, Vector3.One);
        return aim;
    }

    private static Entity AddPart(Entity parent, string sprite, float x, Vector3 scale)
    {
        var part = new Entity("Mark", parent);
        part.Transform.LocalPosition = new Vector3(x, 0, 0);
        part.Transform.LocalScale = scale;
        part.Add(new SpriteRenderer { Layer = SortingLayer.OnGround, Order = 1 }).SetSprite(sprite);   // above puddles
        return part;
    }
}
