/*
 * Gives the battle its pictures, in a world where y points up. AddArena builds the camera, the
 * ground and the spark sources once, and AddDisc gives each figure and shot a disc on a child
 * entity. HealthBar is told its share by the monster that is hit, while RisingNumber reads place
 * and health from its monster each time it starts again.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Drawing;
using Engine.Maps;

namespace Battle;

/// <summary>What the player sees of the <see cref="EngineBattle"/>: ordinary renderers on its entities.</summary>
internal static class EnginePictures
{
    public static void AddArena(Entity arena)
    {
        var camera = new Entity("Camera", arena);
        camera.Transform.LocalPosition = new Vector3(20, 12, -10);
        // The size is half the height of the view, which thus shows 22.5 of the arena's 24 units
        // and cuts 0.75 off at the top and at the bottom.
        camera.Add(new Camera { OrthographicSize = 11.25f });   // 720 lines at 32 pixels for a unit

        var ground = new Entity("Ground", arena).Add(new MapPicture { Layer = SortingLayer.Ground });
        for (var y = 0; y < 24; y++)
        {
            for (var x = 0; x < 40; x++)
            {
                var isWall = x is 0 or 39 || y is 0 or 23;
                // A tile is placed by the left and top edges of its cell, so cell (0, 0) gets (0,
                // 1). A pillar's disc below is placed by its middle.
                ground.Add(Find("tile"), Matrix3x2.CreateTranslation(x, y + 1), Color.Parse(isWall ? "#708090" : "#556b2f"));
            }
        }
        foreach (var pillar in Rules.Pillars)
            ground.Add(Find("disc"), Matrix3x2.CreateTranslation(pillar), Color.Parse("#778899"));
        // Ten rows of ten sources: number 37 stands in column 7 of row 3, at (30, 8.4).
        for (var i = 0; i < 100; i++)
            AddSparks(arena, new Vector2(2 + (4 * (i % 10)), 1.2f + (2.4f * (i / 10))));
    }

    /// <summary>Adds a disc that can be turned although its body cannot.</summary>
    public static SpriteRenderer AddDisc(Entity entity, float size, string color, SortingLayer layer = SortingLayer.Default)
    {
        // The child takes the scale and the angle, so the entity with the body and the health bar
        // stays unscaled and unturned.
        var look = new Entity("Look", entity);
        look.Transform.LocalScale = new Vector3(size, size, 1);
        return look.Add(new SpriteRenderer { Sprite = Find("disc"), Color = Color.Parse(color), Layer = layer });
    }

    private static void AddSparks(Entity arena, Vector2 place)
    {
        var entity = new Entity("Sparks", arena);
        entity.Transform.LocalPosition = new Vector3(place, 0);
        // Twenty sparks a second that live for one second make about 20 at a time, or 2000 for all
        // 100 sources, as many as PlainEffects keeps.
        entity.Add(new ParticleSystem
        {
            Layer = SortingLayer.OnGround,
            Frames = [Find("disc")],
            Burst = 0,
            Rate = 20,
            Life = 1,
            Speed = 1,
            Drag = 0,
            Size = 0.25f,
            Spin = 360,
            Color = Color.Parse("#ffa500"),
            AlphaOverLife = Curves.Line(1, 0),
        });
    }

    private static Sprite? Find(string name) => Runtime.Current.Sprites.Find(name);
}

/// <summary>The bar above a monster: a black quad, and on it a green one as wide as the monster's health.</summary>
internal sealed class HealthBar : Renderer
{
    private static readonly Color full = Color.Parse("#32cd32");

    public HealthBar() => Layer = SortingLayer.Effect;

    /// <summary>
    /// From 0 to 1. The monster sets it to health / 100, so a health of 25 draws a green quad 0.2
    /// units wide.
    /// </summary>
    public float Share { get; set; } = 1;

    /// <summary>
    /// Covers the whole black quad whatever the share is, as the green one never reaches beyond it.
    /// </summary>
    protected override Rect FindBounds() => new Rect(-0.4f, 0.55f, 0.8f, 0.1f).Transformed(Transform.Matrix);

    protected override void Draw(Batch batch)
    {
        var matrix = Transform.Matrix;
        // The black quad has to come first, or it would cover the green one.
        batch.Fill(matrix, new Rect(-0.4f, 0.55f, 0.8f, 0.1f), Color.Black);
        batch.Fill(matrix, new Rect(-0.4f, 0.55f, 0.8f * Share, 0.1f), full);
    }
}

/// <summary>A number that shows a monster's health. It rises for a second and starts again.</summary>
internal sealed class RisingNumber(EngineBattle.Monster monster, float age) : Component
{
    private readonly TextRenderer text = new() { Size = 0.6f, Outline = null };

    protected override void OnCreated()
    {
        Entity.Add(text);
        Begin();
    }

    protected override void OnFrame(float frameTime)
    {
        age += frameTime;
        Transform.LocalPosition += new Vector3(0, frameTime, 0);
        if (age < 1)
            return;
        // Keeps what went beyond the second: an age of 1.01 becomes 0.01, so long frames do not
        // stretch the rhythm.
        age--;
        Begin();
    }

    /// <summary>
    /// Place and health are taken only here; while it rises, the number neither follows the monster
    /// nor changes. Health from 1 to 100 is a valid index into the ready-made words.
    /// </summary>
    private void Begin()
    {
        Transform.Position = monster.Transform.Position + new Vector3(0, 0.8f, 0);
        text.Text = EngineBattle.Numbers[monster.Health];
    }
}
