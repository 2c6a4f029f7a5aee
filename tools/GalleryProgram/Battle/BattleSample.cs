/*
 * Builds a fixed battle scene from hand-set places. Build makes the room and camera, then gives
 * each helper its own group entity to fill, and adds the interface layout last. Nearly everything
 * is drawn through Add, which makes an entity with a sprite, and Place, which turns drawing
 * coordinates into local positions. What covers what follows from the sorting layer each helper
 * sets and, on the ground, from the order of the calls. Lamps and candles occur in both AddGround
 * and AddLight and have to be moved in both.
 */
using System.Numerics;
using Engine.Drawing;

namespace GalleryProgram.Battle;

/// <summary>
/// The scene <c>sample/battle</c>: a boss fight as a still picture. It shows how a room, its light, posed figures, shots, numbers and the
/// interface look together. Places are written as in the art guide: in sprite units from the upper left corner of the window, with y down.
/// </summary>
internal static class BattleSample
{
    private const float Unit = SpriteRenderer.UnitSize;
    private const int Left = 111;       // the sides of the floor
    private const int Top = 178;

    private static readonly Color torchLight = Color.Parse("#ffdcae");
    private static readonly Color flameGlow = Color.Parse("#ff9a3d");
    private static readonly Color soulGlow = Color.Parse("#5cf0ff");

    /// <summary>
    /// Each digit picks the sprite of one tile, so 6 stands for dungeon/floor-6. The loops for
    /// walls and shade count 12 columns on their own and must change along with the length of these
    /// rows.
    /// </summary>
    private static readonly string[] floor = ["634251463621", "264242121451", "112156152421", "215566511234", "453132444215", "511251521221"];

    public static void Build(Scene scene)
    {
        var room = scene.Add(new Entity("Battle"));
        var camera = new Entity("Camera", room);
        // This position does not go through Place, so it is in world units with y up: -4 lies
        // below the upper left corner, which is 0, 0. The z of -10 keeps the camera off the plane
        // z = 0, where everything is placed.
        camera.Transform.Position = new Vector3(7.111f, -4, -10);
        camera.Add(new Camera { Background = Color.Parse("#22162e") });

        AddGround(new Entity("Ground", room));
        AddLight(new Entity("Light", room));
        AddFigures(new Entity("Figures", room));
        AddShots(new Entity("Shots", room));
        AddNumbers(new Entity("Numbers", room));
        scene.Add(Runtime.Current.Layouts.Build("BattleHud"));
    }

    private static void AddGround(Entity ground)
    {
        // Counts up with every Put, so a later call has a higher Order within the ground layer.
        // Moving a line in this method changes what covers what.
        var order = 0;
        for (var row = 0; row < floor.Length; row++)
        {
            for (var column = 0; column < floor[row].Length; column++)
                Put($"dungeon/floor-{floor[row][column]}", Left + (column * 100), Top + (row * 100));
        }
        for (var column = 0; column < 12; column++)
            Put("dungeon/wall-front", Left + (column * 100), Top);
        for (var row = 0; row < 8; row++)
        {
            Put("dungeon/wall-cap", Left, 58 + (row * 100), angle: 90);
            Put("dungeon/wall-cap", 1341, 58 + (row * 100), angle: 90);
        }
        // Starts one column before the floor and ends one after it, at x from -89 to 1211, to
        // close the corners with the side walls.
        for (var column = -1; column < 13; column++)
        {
            Put("dungeon/wall-top", 11 + (column * 100), -72);
            Put("dungeon/wall-top", 11 + (column * 100), 802);
            Put("dungeon/wall-cap", 11 + (column * 100), 28);
            Put("dungeon/wall-cap", 11 + (column * 100), 772);
        }
        for (var row = -1; row < 10; row++)
        {
            foreach (var x in (int[])[-19, -119, 1341, 1441])
                Put("dungeon/wall-top", x, -22 + (row * 100));
        }
        // Comes after the floor and the front wall, which it darkens, but before the carpet, the
        // door and the torches, which stay unshaded.
        for (var column = 0; column < 12; column++)
            Put("dungeon/wall-shade", Left + (column * 100), Top);
        Put("dungeon/carpet", 711, Top);
        Put("dungeon/carpet", 711, Top + 100);
        Put("dungeon/carpet-end", 711, Top + 200);
        Put("dungeon/door-closed", 711, Top);
        foreach (var x in (int[])[381, 561, 861, 1041])
            Put("dungeon/torch", x, 116);
        Put("dungeon/banner", 471, 70);
        Put("dungeon/banner", 951, 70);
        Put("dungeon/bones", 1090, 735);
        Put("dungeon/bones", 330, 726, scaleX: -1);
        // Each shadow is put before the thing that stands on it; the other way round it would lie
        // over its foot.
        Put("fx/shadow", 166, 330);
        Put("dungeon/pillar", 166, 320);
        Put("fx/shadow", 1236, 330);
        Put("dungeon/pillar", 1236, 320);
        Put("fx/shadow", 296, 246, 0.8f);
        Put("dungeon/crate", 296, 240);
        Put("fx/shadow", 222, 352, 0.8f);
        Put("dungeon/barrel", 226, 350);
        Put("dungeon/candles", 1205, 560, 0.9f);
        Put("dungeon/candles", 1150, 292, 0.9f);

        void Put(string sprite, float x, float y, float scale = 1, float angle = 0, float? scaleX = null)
        {
            var renderer = Add(ground, sprite, x, y, scale, angle, scaleX);
            (renderer.Layer, renderer.Order) = (SortingLayer.Ground, order++);
        }
    }

    private static void AddLight(Entity lights)
    {
        lights.Add(new AmbientLight { Color = Color.Parse("#574b92") });
        // The same four places as the torches in AddGround. The light and the glow have their own
        // y, and only the flame repeats the torch's 116.
        foreach (var x in (int[])[381, 561, 861, 1041])
        {
            Shine(x, 168, 1.3f, torchLight);
            Glow(x, 86, 0.5f, flameGlow, 0.5f);
            Flame("dungeon/torch", x, 116, 1);
        }
        // Places and the scale of 0.9 repeat those of the candles in AddGround, so that the second
        // flames cover the first exactly.
        foreach (var (x, y) in ((int, int)[])[(1205, 560), (1150, 292)])
        {
            Shine(x, y, 1, torchLight);
            Glow(x, y - 40, 0.35f, flameGlow, 0.4f);
            Flame("dungeon/candles", x, y, 0.9f);
        }
        // These three lights belong to no lamp. They brighten the areas around the boss, the hero
        // and the explosion.
        Shine(1010, 490, 2.2f, torchLight);
        Shine(400, 520, 1.9f, Color.Parse("#fff0dc"));
        Shine(690, 665, 1.2f, torchLight);

        void Shine(float x, float y, float size, Color color) => Place(new Entity("Shine", lights), x, y)
            .Add(new LightSource { Sprite = Runtime.Current.Sprites.Find("fx/light"), Size = size, Color = color });

        // Within AddLight the name Glow means this local function, so the shared method needs the
        // class name in front.
        void Glow(float x, float y, float size, Color color, float strength) =>
            BattleSample.Glow(lights, x, y, size, color, strength, SortingLayer.Glow);

        // Draws the flames of a lamp a second time, above the darkness.
        void Flame(string sprite, float x, float y, float scale)
        {
            // Joints have y up and grow with the sprite, so the offset is scaled and its y
            // subtracted. A joint at 0, 20 in candles at y 560 with scale 0.9 puts the flame at y
            // 542. A sprite without a part of these names gets no flame.
            foreach (var part in Runtime.Current.Sprites.PartsOf(sprite).Where(part => part.Name is "flame" or "flames" or "fire"))
                (Add(lights, $"{sprite}#{part.Name}", x + (part.Joint.X * scale), y - (part.Joint.Y * scale), scale).Layer, _) = (SortingLayer.Glow, 0);
        }
    }

    private static void AddFigures(Entity figures)
    {
        // Marks, glow and shadows go to the layer OnGround, apart from the figures, so they need
        // no place in the order of the calls.
        Mark("fx/warning", 262, 494, 0.9f);
        Mark("dungeon/spikes", 455, 690, 0.95f);
        Mark("dungeon/spikes", 550, 690, 0.95f);
        Glow(figures, 1015, 312, 0.9f, flameGlow, 0.55f, SortingLayer.OnGround);

        Shadow(1015, 620, 2.7f);
        // Part places are in the figure's own units, before its scale and mirroring. The boss has
        // scaleX -1, so its front hand at x -130 appears at 1015 + 130 = 1145.
        new SamplePose(figures, "boss/wax-king", 1015, 612, scaleX: -1)
            .Part("hand-back", 162, -136, -128).Part("jaw", 6, -124).Part("head", 0, -150, -2).Part("face", 12, -204, -2)
            .Part("crown", -2, -264, -4).Part("hand-front", -130, -170, 150);
        Shadow(650, 395, 0.9f);
        new SamplePose(figures, "monster/goblin", 650, 390, scaleX: -1)
            .Part("hand-back", 36, -22).Part("hand-front", 17, -22).Holds("weapon/blunderbuss", 17, -22, 0, 0.9f);
        Shadow(585, 612, 0.9f);
        new SamplePose(figures, "monster/slime", 585, 610, scaleX: -0.94f, scaleY: 1.08f);
        Shadow(470, 345, 0.7f);
        new SamplePose(figures, "monster/beetle", 470, 306, scaleX: -1, angle: -8);
        // The skeleton is turned by 48 about its own origin, so its body leans to the right of x
        // 860 and the shadow lies at 885 instead.
        Shadow(885, 742, 0.7f);
        new SamplePose(figures, "monster/skeleton", 860, 694, scaleX: -1, angle: 48, flash: 0.12f)
            .Part("hand-back", 31, -36).Part("foot-back", -14, -2, -20).Part("foot-front", 14, 1, 20).Part("hand-front", -29, -32);
        Shadow(405, 555, 1.1f);
        // The scale of 1.2 applies to the parts and the rifle too: the front hand at 26.8, -21.4
        // ends at about 437.2, 524.3. The rifle is turned by -7, the angle on which the bullets in
        // AddShots fly.
        new SamplePose(figures, "hero/pilot", 405, 550, scaleX: 1.2f, scaleY: 1.2f)
            .Part("tail", -12, -37, 8).Part("hand-back", 48.6f, -23.1f).Part("foot-back", -17, -8, 10).Part("foot-front", 17, -10, -14)
            .Part("body", 1, -12, 3).Part("head", 4, -40, 2).Part("face", 19, -58, 2)
            .Part("hand-front", 26.8f, -21.4f, -7).Holds("weapon/rifle", 26.8f, -21.4f, -7, 1);

        void Shadow(float x, float y, float size) => Mark("fx/shadow", x, y, size);

        void Mark(string sprite, float x, float y, float scale) => Add(figures, sprite, x, y, scale).Layer = SortingLayer.OnGround;
    }

    private static void AddShots(Entity shots)
    {
        Glow(shots, 765, 675, 1.1f, flameGlow, 0.7f, SortingLayer.Effect);
        Put("fx/explosion-big-2", 765, 678, 0.43f);
        Glow(shots, 972, 412, 0.2f, soulGlow, 0.8f, SortingLayer.Effect);
        Glow(shots, 1036, 412, 0.2f, soulGlow, 0.8f, SortingLayer.Effect);
        Put("fx/smoke", 336, 552, 0.55f).Alpha = 0.9f;
        Put("fx/smoke", 302, 536, 0.36f).Alpha = 0.7f;
        // Flash, bullets and star lie on one line that rises by 7 degrees. From x 511 to 634 it is
        // 123 * tan 7° = 15.1, which takes y from 501.9 to 486.8. Whoever turns the rifle or moves
        // a bullet has to work out the other places again.
        Put("fx/muzzle-flash", 511, 501.9f, 1.05f, -7);
        Glow(shots, 531, 501.9f, 0.4f, Color.Parse("#ffb02e"), 0.6f, SortingLayer.Effect);
        Put("fx/bullet", 634, 486.8f, 1.25f, -7);
        Put("fx/bullet", 738.3f, 474, 1.25f, -7);
        Put("fx/bullet", 832.6f, 462.4f, 1.25f, -7);
        Put("fx/hit-star", 955.7f, 447.3f, 1, 12);
        foreach (var (x, y) in ((int, int)[])[(762, 366), (744, 436), (751, 508), (783, 574), (837, 628)])
            Put("fx/bullet-enemy", x, y);
        foreach (var (x, y, sprite) in ((int, int, string)[])[(520, 432, "gold"), (558, 412, "gold"), (482, 408, "gem"), (586, 446, "essence")])
        {
            // The shadow lies 24 below its pickup, which makes the pickup seem to float, and on
            // the ground layer, so that figures can cover it.
            Add(shots, "fx/shadow", x, y + 24, 0.34f).Layer = SortingLayer.OnGround;
            Put("pickup/" + sprite, x, y, 0.85f);
        }

        // Returns the renderer so that a caller can still change it, as the smoke does with its
        // alpha.
        SpriteRenderer Put(string sprite, float x, float y, float scale = 1, float angle = 0)
        {
            var renderer = Add(shots, sprite, x, y, scale, angle);
            renderer.Layer = SortingLayer.Effect;
            return renderer;
        }
    }

    private static void AddNumbers(Entity numbers)
    {
        Put("128", 1096, 490, 44, Color.Parse("#fff3a8"), 0);
        Put("412!", 1177, 412, 76, Color.Parse("#ffcf3f"), 6);
        Put("256", 1292, 820.5f, 48, Color.Parse("#fff3a8"), 0);

        // Adds a number. Its place is given in screen units.
        void Put(string text, float x, float y, float size, Color color, float angle)
        {
            // Dividing by 1.35 turns screen units into the sprite units that Place expects: 1096,
            // 490 becomes about 811.9, 363.
            var entity = Place(new Entity(text, numbers), x / 1.35f, y / 1.35f);
            // Not negated as in Add, so a positive angle turns a number the other way than it
            // turns a sprite.
            entity.Transform.LocalAngle = angle;
            // Place scales only the position, so the size has its own divisor: 76 becomes about
            // 0.56.
            entity.Add(new TextRenderer { Text = text, Size = size / 135, Color = color, Order = 1 });
        }
    }

    /// <summary>
    /// Lays the light sprite over the picture with added blending, so it can only brighten. The
    /// strength becomes the alpha of the color, and the layer decides whether the glow lies on the
    /// ground or above the figures.
    /// </summary>
    private static void Glow(Entity parent, float x, float y, float size, Color color, float strength, SortingLayer layer)
    {
        var renderer = Add(parent, "fx/light", x, y, size);
        (renderer.Color, renderer.Blend, renderer.Layer) = (color.WithAlpha(strength), Blend.Added, layer);
    }

    /// <summary>
    /// The result has no layer or order yet; callers set what they need. Without scaleX both sides
    /// use scale, and a negative scaleX mirrors the sprite, as for the second heap of bones.
    /// </summary>
    private static SpriteRenderer Add(Entity parent, string sprite, float x, float y, float scale = 1, float angle = 0, float? scaleX = null)
    {
        var entity = Place(new Entity(sprite, parent), x, y);
        // Angles are written for y down, where positive is clockwise, and flipping y flips their
        // sense.
        entity.Transform.LocalAngle = -angle;
        entity.Transform.LocalScale = new Vector3(scaleX ?? scale, scale, 1);
        return entity.Add(new SpriteRenderer { Sprite = Runtime.Current.Sprites.Find(sprite) });
    }

    private static Entity Place(Entity entity, float x, float y)
    {
        // The position is local, so it matches the drawing only as long as the group entities stay
        // at the origin.
        entity.Transform.LocalPosition = new Vector3(x, -y, 0) * Unit;
        return entity;
    }
}
