using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Physics;
using Game.Sound;

namespace Game.Fights.Characters.Figures;

/// <summary>
/// The entities that all figures have in common, made from the parts of one drawing: a body that collides, the look that the clips
/// move, bones and a shadow.
/// </summary>
internal sealed class FigureBody
{
    private const int PartGap = 10;   // distance in drawing order that leaves room for a weapon between two parts
    private const float ShadowDrop = 0.05f;
    private const float FlyersShadow = 0.7f;
    private const float LargeHeight = 1.4f;
    private const float HugeHeight = 2.2f;

    private readonly Entity body;

    /// <param name="key">the template's name</param>
    /// <param name="sprite">the name of the drawing</param>
    /// <param name="motions">the clips that move it</param>
    /// <param name="scale">factor on the drawing's own size</param>
    /// <param name="lift">how high the figure flies</param>
    public FigureBody(string key, string sprite, AnimatorController motions, float scale = 1, float lift = 0)
    {
        var drawing = Runtime.Current.Sprites.Find(sprite)
            ?? throw new KeyNotFoundException($"The figure '{key}' has no drawing '{sprite}'");
        Height = (drawing.Size.Y - drawing.Pivot.Y) * SpriteRenderer.UnitSize * scale;
        Width = drawing.Size.X * SpriteRenderer.UnitSize * scale;
        (Scale, Lift) = (scale, lift);

        Root = new Entity(key);
        Shadow = AddShadow();
        body = new Entity("Body", Root);
        body.Add(new SortingGroup());
        Model = new Entity("Model", body);
        Model.Add(new AModel());
        Model.Add(new HitReaction { strength = Height > HugeHeight ? 0.16f : Height > LargeHeight ? 0.3f : 1 });
        Model.Add(new AAniEffect());
        Look = new Entity("Figure", Model);
        Look.Transform.SetLocalPlace(new Vector3(0, lift, 0), 0, new Vector3(scale, scale, 1));
        AddParts(Look, sprite);
        Look.Add(new Animator { Controller = motions });
        AddBones();
    }

    public Entity Root { get; }

    public Entity Shadow { get; }

    public Entity Model { get; }

    /// <summary>The parent of all parts of the figure. Each part has the name that it has in the drawing.</summary>
    public Entity Look { get; }

    public Entity Center { get; private set; } = null!;

    public Entity LeftHand { get; private set; } = null!;

    /// <summary>The height from the feet to the top, in world units.</summary>
    public float Height { get; }

    public float Width { get; }

    public float Scale { get; }

    public float Lift { get; }

    /// <summary>The radius of the circle that collides with others and can be hit.</summary>
    public float Radius => 0.25f * Height;

    /// <summary>Makes the figure solid. A push moves a heavy figure less.</summary>
    public CircleCollider AddCollider(string layer, float mass)
    {
        const float Damping = 8;   // a push of 1 moves a mass of 1 by an eighth of a unit
        Root.Layer = PhysicsLayers.Index(layer);
        Root.Add(new Rigidbody { FreezeRotation = true, Mass = mass, LinearDamping = Damping });
        return Root.Add(new CircleCollider { Radius = Radius, Offset = new Vector2(0, (0.2f * Height) + Raised) });
    }

    /// <summary>Adds the character to the figure, with the sounds of its template.</summary>
    public T Add<T>(T character)
        where T : ACharacter
    {
        (character.shadow, character.isDeadRotate) = (Shadow, false);
        (character.hitSound, character.deadSound) = (AddSound(nameof(character.hitSound)), AddSound(nameof(character.deadSound)));
        return Root.Add(character);
    }

    /// <param name="moment">the name of the field that will hold the sound</param>
    public AAfxSound? AddSound(string moment) => SoundKit.AddAfx(Root, Root.Name, moment);

    /// <summary>Lets the figure hold its weapon in both hands and look where it aims.</summary>
    public void AddAimPose() => body.Add(new AimPose
    {
        recoil = Model.Add(new Recoil()),
        center = Center.Get<ABone>()!,
        hand = LeftHand.Get<ABone>()!,
        weaponOrder = LeftHand.Get<SortingGroup>()!,
        frontHand = Look.FindChild("hand-front")?.Get<SpriteRenderer>(),
        backHand = Look.FindChild("hand-back")?.Get<SpriteRenderer>(),
        face = Look.FindChild("face"),
        scale = Scale,
    });

    // How far the colliding body of a flying figure is above the floor: a little less than its picture, so that shots along the floor hit it.
    private float Raised => Lift * 0.7f;

    private Entity AddShadow()
    {
        var shadow = new Entity("Shadow", Root);
        var picture = Runtime.Current.Sprites.Find("fx/shadow");
        shadow.Add(new SpriteRenderer { Sprite = picture, Layer = SortingLayer.OnGround });
        var size = picture == null ? 1 : Width * 0.8f / (picture.Size.X * SpriteRenderer.UnitSize) * (Lift > 0 ? FlyersShadow : 1);
        shadow.Transform.SetLocalPlace(new Vector3(0, -ShadowDrop, 0), 0, new Vector3(size, size, 1));
        return shadow;
    }

    /// <summary>Adds the parts of a drawing below an entity, and returns the next free place in the drawing order.</summary>
    public static int AddParts(Entity look, string sprite, int order = 0)
    {
        foreach (var part in Runtime.Current.Sprites.PartsOf(sprite))
        {
            var entity = new Entity(part.Name, look);
            entity.Transform.LocalPosition = new Vector3(part.Joint * SpriteRenderer.UnitSize, 0);
            entity.Add(new SpriteRenderer { Sprite = Runtime.Current.Sprites.Find($"{sprite}#{part.Name}"), Order = order });
            order += PartGap;
        }
        return order;
    }

    private void AddBones()
    {
        Bone(BoneType.Root, Root, 0, 0);
        Bone(BoneType.Ground, Root, 0, 0);
        Center = Bone(BoneType.Center, body, 0, (0.3f * Height) + Raised);
        LeftHand = Bone(BoneType.LeftHand, Center, 0.25f * Height, 0);
        var handOrder = Look.FindChild("hand-front")?.Get<SpriteRenderer>()?.Order ?? PartGap * Look.Children.Count;
        LeftHand.Add(new SortingGroup { Order = handOrder - 1 });
        Bone(BoneType.RightHand, Center, 0.25f * Height, 0);
        Bone(BoneType.Light, body, 0, 0.3f * Height);
        Bone(BoneType.Head, body, 0, 0.7f * Height + Lift);
        Bone(BoneType.UIHp, Root, 0, Height + Lift + 0.15f);
        Bone(BoneType.UIMagazine, Root, 0, -0.3f);
        Bone(BoneType.UISpeech, Root, 0.3f * Height, 0.8f * Height);
    }

    private static Entity Bone(BoneType type, Entity parent, float x, float y)
    {
        var entity = new Entity(type.ToString(), parent);
        entity.Transform.LocalPosition = new Vector3(x, y, 0);
        entity.Add(new ABone { boneType = type });
        return entity;
    }
}
