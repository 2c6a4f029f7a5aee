using System.Globalization;
using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Physics;
using Engine.Tweens;
using Game.Fights.Effects;
using Game.Fights.Weapons.Damage;
using Game.Fights.Weapons.Projectiles;
using Game.Sound;

namespace Game.Fights.Weapons.Arsenal;

/// <param name="Sprite">the picture, pointing to the right</param>
/// <param name="Size">as a factor on the picture's size</param>
/// <param name="Spins">whether it spins, like a thrown axe</param>
/// <param name="Trail">the width of the trail, in world units</param>
/// <param name="TrailColor">the colour of the trail; pale gold by default</param>
/// <param name="IsUpright">whether the picture stays upright instead of turning to the flight</param>
/// <param name="Whirl">how far it distorts the picture around itself, in world units</param>
/// <param name="Light">the light on the floor</param>
internal sealed record ShotLook(
    string Sprite, float Size = 1, bool Spins = false, float Trail = 0, Color? TrailColor = null, bool IsUpright = false, float Whirl = 0,
    Color? Light = null)
{
    private static readonly Color danger = Color.Parse("#ff2e6370");

    public static readonly ShotLook Bullet = new("fx/bullet");
    public static readonly ShotLook Cannonball = Fiery("fx/cannonball");
    public static readonly ShotLook Arrow = new("fx/arrow", Trail: 0.05f, TrailColor: Color.Parse("#fff3d680"));
    public static readonly ShotLook Enemy = new("fx/bullet-enemy", Light: danger);
    public static readonly ShotLook EnemyBig = new("fx/bullet-enemy", Size: 1.5f, Light: danger);

    public static ShotLook Fiery(string sprite, float size = 1) => new(sprite, size, Trail: 0.2f, TrailColor: Color.Parse("#ffb14f88"), Light: Color.Parse("#ff9a3d80"));
}

/// <summary>The visible line of a shot that hits at once, without flying.</summary>
/// <param name="Width">in world units</param>
/// <param name="Color">pale gold by default</param>
/// <param name="Sprite">a picture that is repeated along the line, in place of a colour</param>
/// <param name="LaneSec">if set, the whole line widens and closes again in this time, instead of disappearing from its beginning; the
/// line then has pictures for its ends</param>
/// <param name="LanePath">an effect that is repeated along the line</param>
internal sealed record RayLook(float Width = 0.08f, Color? Color = null, string Sprite = "", float LaneSec = 0, string LanePath = "")
{
    public static readonly RayLook Lightning = new(0.11f, Engine.Color.Parse("#8ff6ff"));
}

/// <summary>An explosion. It has no sound of its own if the weapon already makes the noise.</summary>
internal sealed record Blast(float Radius, string Effect = "Effect/Bomb_Explosion", bool IsHeard = true);

internal static class ShotKit
{
    private const float LargeBlast = 1.6f;
    private const float SmallBlast = 1;
    private const float StrikeSec = 0.16f;
    private const float FallSec = 1;
    private const float PoolRadius = 0.7f;
    private const float PoolShare = 0.3f;   // the damage of a pool in each second, as a part of the weapon's damage

    private const float HotWidth = 0.07f;

    private static readonly Color streak = Color.Parse("#fff3a8");
    private static readonly Color hot = Color.Parse("#ff9a3d66");   // the glow round the bright line of a shot

    private static readonly AnimatorController spinning = new AnimatorController()
        .State("Spin", new Clip(0.45f, loops: true).Move("", Channel.Angle, Curves.Line(0, -360)));

    private static readonly AnimatorController falling = new AnimatorController().State("Fall", new Clip(FallSec + 0.4f)
        .Move("Look", Channel.Y, Curves.Points(Ease.InQuad, (0, 7), (0.7f, 0), (1, 0)))
        .Move("Look", Channel.Alpha, Curves.Points(Ease.Linear, (0, 1), (0.72f, 1), (0.75f, 0), (1, 0)))
        .Event(nameof(AMapDamage.AnimationCompleted)));

    private static readonly AnimatorController sweeping = new AnimatorController()
        .State("Sweep", new Clip(StrikeSec)
            .Move("Look", Channel.Angle, Curves.Line(-50, 50, Ease.OutQuad))
            .Move("Edge", Channel.Alpha, Curves.Points((0, 1), (0.7f, 1), (1, 0)))
            .Event(nameof(AMeleeDamage.AnimationCompleted)));

    /// <summary>A shot that hits at once, without flying.</summary>
    public static Entity Ray(string key, int count, RayLook? look = null, bool jumps = false, string pool = "", Blast? blast = null)
    {
        look ??= new RayLook();
        var root = New(key);
        var color = look.Sprite.Length > 0 ? Color.White : look.Color ?? streak;
        root.Add(new LineRenderer
        {
            StartWidth = look.Width * (look.Sprite.Length > 0 || jumps ? 1 : 0.3f),
            EndWidth = look.Width,
            StartColor = look.LaneSec > 0 ? color : color.WithAlpha(0.3f),
            EndColor = color,
            Sprite = look.Sprite.Length > 0 ? Runtime.Current.Sprites.Find(look.Sprite) : null,
            StartSprite = look.LaneSec > 0 ? Runtime.Current.Sprites.Find("fx/lane-start") : null,
            EndSprite = look.LaneSec > 0 ? Runtime.Current.Sprites.Find("fx/lane-end") : null,
            Blend = look.Sprite.Length > 0 ? Blend.Normal : Blend.Added,
            Outline = look.Sprite.Length > 0 || jumps ? null : hot,
            OutlineWidth = HotWidth,
        });
        root.Add(new AHitRay { ableHitCount = count, reflect = jumps, areaDamagePath = pool, laneSec = look.LaneSec, lanePath = look.LanePath });
        AddBlast(root, blast);
        return root;
    }

    /// <summary>A projectile. Without a radius it hits nothing on its way.</summary>
    public static Entity Flying(string key, AProjectile projectile, ShotLook look, float radius = 0.12f, Blast? blast = null)
    {
        var root = New(key);
        var picture = new Entity("Look", root);
        picture.Transform.LocalScale = new Vector3(look.Size);
        picture.Add(new SpriteRenderer { Sprite = Runtime.Current.Sprites.Find(look.Sprite), Layer = SortingLayer.Effect });
        if (look.Light is { } light)
        {
            var shine = new Entity("Light", picture);
            shine.Transform.LocalScale = new Vector3(0.4f);
            shine.Add(new SpriteRenderer { Sprite = Runtime.Current.Sprites.Find("fx/light"), Layer = SortingLayer.Glow, Color = light, Blend = Blend.Added });
        }
        if (look.Spins)
            picture.Add(new Animator { Controller = spinning });
        if (look.Whirl > 0)
            root.Add(new Whirl { Radius = look.Whirl });
        if (look.Trail > 0)
            root.Add(new TrailRenderer { Width = look.Trail, Seconds = 0.2f, Color = look.TrailColor ?? streak.WithAlpha(0.6f) });
        if (radius > 0)
            root.Add(new CircleCollider { Radius = radius, IsTrigger = true });
        projectile.fixedDirection |= look.IsUpright;
        projectile.flySound = SoundKit.AddAfx(root, key, "flySound");
        root.Add(projectile);
        AddBlast(root, blast);
        return root;
    }

    /// <summary>A projectile that rolls over the floor, bounces off walls and passes through everybody until it explodes.</summary>
    public static Entity Rolling(string key, AProjectile projectile, ShotLook look, Blast blast)
    {
        var root = Flying(key, projectile, look, radius: 0, blast);
        root.Layer = PhysicsLayers.Index("Grenade");
        var body = root.Get<Rigidbody>()!;
        (body.Mass, body.LinearDamping, body.FreezeRotation) = (0.5f, 2, false);   // brakes the projectile so that it rolls as far as it was aimed
        root.Add(new CircleCollider { Radius = 0.12f });
        return root;
    }

    /// <summary>A piece of the ceiling that falls a second after its mark has appeared.</summary>
    public static Entity Falling(string key, Blast blast)
    {
        var look = new ShotLook(RoomTheme.OfRun().NameOf("dungeon/falling-rock"));
        var root = Flying(key, new AMapDamage { waitSec = FallSec, lifeTime = FallSec + 1, aimPath = "Aim/Circle" }, look, radius: 0, blast);
        root.Add(new Animator { Controller = falling });
        return root;
    }

    /// <summary>A stream of fire or air. Its frames are the sprites whose names begin with <paramref name="sprites"/>.</summary>
    public static Entity Stream(string key, AProjectile projectile, string sprites)
    {
        var root = New(key);
        root.Add(new ParticleSystem
        {
            Frames = Frames(sprites),
            Burst = 1,
            Rate = 40,
            Speed = (0, 0.4f),
            Life = (0.15f, 0.25f),
            Size = (0.5f, 0.8f),
            SizeOverLife = Curves.Line(0.6f, 1.3f),
        });
        root.Add(new CircleCollider { Radius = 0.25f, IsTrigger = true });
        root.Add(projectile);
        return root;
    }

    /// <summary>A pool on the floor that hurts whoever stays in it.</summary>
    /// <param name="name">the kind, the seconds and the radius: "fire/3" burns for three seconds, "poison/3/1" reaches one unit far</param>
    public static Entity? Pool(string name)
    {
        var words = name.Split('/');
        var (kind, seconds) = (words[0], float.Parse(words[1], CultureInfo.InvariantCulture));
        var radius = words.Length > 2 ? float.Parse(words[2], CultureInfo.InvariantCulture) : PoolRadius;
        var root = New("Pool/" + name);
        foreach (var particles in PoolLooks.Of(kind, radius, seconds))
            new Entity("Look", root).Add(particles);
        var danger = new Entity("Danger", root);
        danger.Transform.LocalScale = new Vector3(MathF.Min(radius, AAreaDamage.Reach));
        danger.Add(new SpriteRenderer { Layer = SortingLayer.OnGround, Order = -1 }).SetSprite("fx/warning-round-fill");
        root.Add(new CircleCollider { Radius = radius, IsTrigger = true });
        root.Add(new AAreaDamage
        {
            lifeSec = seconds,
            force = 0,
            danger = danger,
            _damageMultiplier = PoolShare,
            sound = SoundKit.AddAfx(root, root.Name, "sound"),
            burningSound = SoundKit.AddAfx(root, root.Name, "burningSound"),
        });
        return root;
    }

    /// <summary>An explosion round the holder of the weapon.</summary>
    public static Entity Ring(string key, Blast blast, string pool = "", float share = 1, float force = 1)
    {
        var root = New(key);
        root.Add(new ABomMob { areaDamagePath = pool, _damageMultiplier = share, force = force });
        AddBlast(root, blast);
        return root;
    }

    /// <summary>An explosion where the weapon aims.</summary>
    public static Entity Shock(string key, Blast blast)
    {
        var root = New(key);
        root.Add(new AShock());
        AddBlast(root, blast);
        return root;
    }

    /// <summary>
    /// A cut through everything round a point before the weapon. <paramref name="ahead"/> is the distance to that point as a part of
    /// the reach, and <paramref name="height"/> that of the picture.
    /// </summary>
    public static Entity Blow(string key, float reach, string sprite = "fx/slash", float force = 1, float knockBack = 0, float ahead = 0.45f, float height = 1.2f)
    {
        var root = New(key);
        var picture = new Entity("Look", root);
        if (Runtime.Current.Sprites.Find(sprite) is { } slash)
        {
            picture.Transform.LocalScale = new Vector3(reach * height / (slash.Size.Y * SpriteRenderer.UnitSize));
            var edge = new Entity("Edge", picture);
            edge.Transform.LocalPosition = new Vector3(slash.Size.Y * SpriteRenderer.UnitSize * 0.25f, 0, 0);
            edge.Add(new SpriteRenderer { Sprite = slash, Layer = SortingLayer.Effect });
        }
        root.Add(new CircleCollider { Radius = reach * (1 - ahead), Offset = new Vector2(reach * ahead, 0), IsTrigger = true });
        root.Add(new AMeleeDamage { force = force, knockBack = knockBack });
        root.Add(new Animator { Controller = sweeping });
        return root;
    }

    /// <summary>A beam that stays on as long as the weapon fires.</summary>
    public static Entity Beam(string key, int count)
    {
        var root = New(key);
        root.Add(new LineRenderer
        {
            StartWidth = 0.3f,
            EndWidth = 0.3f,
            Sprite = Runtime.Current.Sprites.Find("fx/beam-middle"),
            StartSprite = Runtime.Current.Sprites.Find("fx/beam-start"),
            EndSprite = Runtime.Current.Sprites.Find("fx/beam-end"),
        });
        root.Add(new AWeaponLaserDamage { ableHitCount = count });
        return root;
    }

    private static Sprite?[] Frames(string sprites) =>
        [.. Enumerable.Range(1, 4).Select(number => sprites + number).Where(Runtime.Current.Sprites.Has).Select(Runtime.Current.Sprites.Find)];

    private static void AddBlast(Entity root, Blast? blast)
    {
        if (blast == null)
            return;
        var loudness = blast.Radius < SmallBlast ? "small" : blast.Radius < LargeBlast ? "medium" : "large";
        root.Add(new AExplosion
        {
            radius = blast.Radius,
            cameraShake = 0.12f * blast.Radius,
            effectPath = blast.Effect,
            sound = blast.IsHeard ? SoundKit.AddAfx(root, nameof(AExplosion), loudness) : null,
        });
    }

    private static Entity New(string key)
    {
        var root = new Entity(key) { Layer = Zantor.Actors.Layers.Damage };
        root.Add(new Rigidbody { FreezeRotation = true });
        return root;
    }
}
