using Engine.Drawing;
using Engine.Physics;
using Game.Fights.Characters.Figures;
using Game.Sound;

namespace Game.Fights.Characters.Heroes;

/// <summary>Builds heroes, their ghosts and the marks round their target.</summary>
public static class HeroKit
{
    private const float Scale = 1.2f;
    private const float LightSize = 1.9f;

    /// <summary>The templates of the ghosts that a dash may leave behind, one for each hero.</summary>
    public const string GhostKey = "Player/HeroGhost/";

    private static readonly Material light = new("Ghost", Color.Parse("#8fe6ffa0"), Color.Parse("#2f6f9f60"));

    /// <param name="name">the drawing, such as "pilot"</param>
    public static Entity? BuildHero(string name)
    {
        if (!Runtime.Current.Sprites.Has("hero/" + name))
            return null;
        var body = new FigureBody("Hero/" + name, "hero/" + name, HeroMotions.Controller, Scale);
        var collider = body.AddCollider("Player", mass: 1);
        body.AddAimPose();
        body.Look.GetInParents<SortingGroup>()!.IsFirm = true;   // whirls bend everything round them, but not the hero: the player must always be able to see him
        AddDetector(body);
        var light = Runtime.Current.Sprites.Find("fx/light");
        body.Root.FindChild(nameof(BoneType.Light))!.Add(new LightSource { Sprite = light, Size = LightSize, Color = new Color(1.12f, 1.1f, 1.05f) });
        AddSounds(body);
        body.Add(new APlayer
        {
            area = AddRange(body.Root),
            collider2D = collider,
            dashTrail = AddDashTrail(body),
            healSound = body.AddSound("healSound"),
        });
        return body.Root;
    }

    /// <summary>Builds the ghost that a dash may leave behind: a copy of the hero made of light.</summary>
    /// <param name="name">the drawing, such as "pilot"</param>
    public static Entity? BuildGhost(string name)
    {
        if (!Runtime.Current.Sprites.Has("hero/" + name))
            return null;
        var body = new FigureBody(GhostKey + name, "hero/" + name, HeroMotions.Controller, Scale);
        foreach (var part in body.Look.GetAllInChildren<SpriteRenderer>(includeInactive: true))
            part.Material = light;
        body.Root.Add(new Rigidbody { Kind = BodyKind.Kinematic });
        body.AddAimPose();
        body.Root.Add(new APlayerGhost { detector = AddDetector(body), shadow = body.Shadow });
        return body.Root;
    }

    public static Entity BuildTargeting()
    {
        var root = new Entity("Aim/Targeting");
        root.Add(new ATargeting
        {
            aim = Mark(root, "Aim", 0.42f, 0.5f),
            movingAim = Mark(root, "MovingAim", 0.42f, 0.6f),
            fixedAim = Mark(root, "FixedAim", 0.54f, 0.9f),
        });
        return root;
    }

    private static void AddSounds(FigureBody body) => body.Root.Add(new AHeroSound
    {
        shield = body.AddSound("shieldSound"),
        shieldBreak = body.AddSound("shieldBreakSound"),
        dodge = body.AddSound("dodgeSound"),
        graze = body.AddSound("grazeSound"),
        feverEnd = body.AddSound("feverEndSound"),
        lowHealth = body.AddSound("lowHealthSound"),
        empty = body.AddSound("emptySound"),
        steps = SoundKit.AddSteps(body.Root),
    });

    // Adds the search for targets. It measures ranges from the hero's feet, but looks from the height where he fires: at corners that makes a difference.
    private static ADetector AddDetector(FigureBody body)
    {
        var (detector, middle) = (new Entity("Detector", body.Root) { Layer = PhysicsLayers.Index("Detector") }, body.Center.Transform.LocalPosition);
        detector.Transform.LocalPosition = middle;
        detector.Add(new CircleCollider { Offset = -middle.Flat(), IsTrigger = true });
        return detector.Add(new ADetector());
    }

    private static Entity AddDashTrail(FigureBody body)
    {
        var trail = new Entity("DashTrail", body.Center);
        trail.Add(new TrailRenderer { Layer = SortingLayer.OnGround, Width = 0.7f, Seconds = 0.2f, Color = Color.Parse("#e6ffff66") });
        trail.SetActive(false);
        return trail;
    }

    private static Entity AddRange(Entity root)
    {
        var area = new Entity("Area", root);
        area.Add(new RangeRing());
        return area;
    }

    private static Entity Mark(Entity root, string name, float radius, float alpha)
    {
        var mark = new Entity(name, root);
        mark.Add(new RingRenderer
        {
            Layer = SortingLayer.OnGround,
            Radius = radius,
            Width = 0.045f,
            Flatness = 0.55f,
            Dashes = 4,
            Color = Color.Parse("#ffcf3f").WithAlpha(alpha),
        });
        return mark;
    }
}
