/*
 * Shows the hand-written battle at one step for each frame. Update moves the battle and then the
 * effects, and Draw paints everything from one atlas in one batch, from back to front. After each
 * drawing the measurement is told, and the game ends once it answers false. World units become
 * pixels only in the batch's matrix, and y points down.
 */
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Battle;

/// <summary>The <see cref="PlainBattle"/> with its pictures, in a window without an engine: the same quads in the same order.</summary>
internal sealed class PlainWindow : Game
{
    private const float PixelsPerUnit = 32;

    private readonly PlainBattle battle = new();
    private readonly PlainEffects effects;
    private readonly Measurement measurement;
    private SpriteBatch batch = null!;
    private Texture2D atlas = null!;

    public PlainWindow(Measurement measurement)
    {
        // The manager registers itself with the game, so it need not be kept.
        _ = new GraphicsDeviceManager(this)
        {
            PreferredBackBufferWidth = 1280,
            PreferredBackBufferHeight = 720,
            SynchronizeWithVerticalRetrace = false,
        };
        // Without a fixed time step one Update goes with each Draw, so frames and steps stay equal
        // in number. With no wait for the display either, frames follow each other as fast as they
        // can.
        IsFixedTimeStep = false;
        InactiveSleepTime = TimeSpan.Zero;
        effects = new PlainEffects(battle);
        this.measurement = measurement;
    }

    protected override void LoadContent()
    {
        // Made here and not in the constructor, because the graphics device does not exist before.
        batch = new SpriteBatch(GraphicsDevice);
        atlas = PlainAtlas.Create(GraphicsDevice);
    }

    protected override void Update(GameTime gameTime)
    {
        // The battle goes first, so that numbers which start again take the new places and
        // healths. Both move by Rules.StepTime, whatever time has really passed.
        battle.Step();
        effects.Step();
    }

    protected override void Draw(GameTime gameTime)
    {
        GraphicsDevice.Clear(Color.Black);
        // The arena is 24 * 32 = 768 pixels high and the window 720, so moving it up by 24 cuts
        // the same strip off at both ends. The middle (20, 12) comes to (640, 360).
        batch.Begin(samplerState: SamplerState.LinearClamp, transformMatrix: Matrix.CreateScale(PixelsPerUnit) * Matrix.CreateTranslation(0, -24, 0));
        DrawArena();
        // A spark turns once in its life and fades by having its whole colour, alpha included,
        // scaled towards 0.
        foreach (ref readonly var spark in effects.Sparks.AsSpan())
            DrawSprite(PlainAtlas.Disc, spark.Place, 0.25f, spark.Age * MathF.Tau, Color.Orange * (1 - spark.Age));
        DrawFighters();
        DrawBars();
        foreach (ref readonly var number in effects.Numbers.AsSpan())
            DrawNumber(number.Place, number.Value);
        // End hands the collected quads to the device, so it has to come before Note for that work
        // to be in the frame's time.
        batch.End();
        if (!measurement.Note(battle))
            Exit();
    }

    private void DrawArena()
    {
        for (var y = 0; y < 24; y++)
        {
            for (var x = 0; x < 40; x++)
            {
                var isWall = x is 0 or 39 || y is 0 or 23;
                DrawSprite(PlainAtlas.Tile, new Vector2(x + 0.5f, y + 0.5f), 1, 0, isWall ? Color.SlateGray : Color.DarkOliveGreen);
            }
        }
        foreach (var pillar in Rules.Pillars)
            DrawSprite(PlainAtlas.Disc, pillar, 1, 0, Color.LightSlateGray);
    }

    private void DrawFighters()
    {
        for (var i = 0; i < Rules.MonsterCount; i++)
        {
            var (place, angle, _, sees) = battle.MonsterAt(i);
            DrawSprite(PlainAtlas.Disc, place, 0.8f, angle, sees ? Color.Tomato : Color.MediumPurple);
        }
        var way = Rules.HeroVelocity(battle.Steps);
        DrawSprite(PlainAtlas.Disc, battle.HeroPlace, 0.8f, MathF.Atan2(way.Y, way.X), Color.DeepSkyBlue);
        for (var i = 0; i < battle.ShotCount; i++)
        {
            var (place, angle) = battle.ShotAt(i);
            DrawSprite(PlainAtlas.Disc, place, 0.2f, angle, Color.Yellow);
        }
    }

    private void DrawBars()
    {
        for (var i = 0; i < Rules.MonsterCount; i++)
        {
            var (place, _, health, _) = battle.MonsterAt(i);
            // Minus 0.65 is the top edge, as y points down: the bar lies 0.55 to 0.65 units above
            // the monster's middle.
            DrawBar(place - new Vector2(0.4f, 0.65f), 0.8f, Color.Black);
            // The multiplication by a float comes first, so nothing is lost to whole-number
            // division: a health of 50 gives 0.4.
            DrawBar(place - new Vector2(0.4f, 0.65f), 0.8f * health / Rules.FullHealth, Color.LimeGreen);
        }
    }

    private void DrawNumber(Vector2 place, int value)
    {
        var digits = value < 10 ? 1 : value < 100 ? 2 : 3;
        // Begins at the right end of the centred number, half of 12 pixels per digit from the
        // middle. The loop then goes left from the last digit: 100 starts at +18 and draws at +6,
        // -6 and -18 pixels.
        place.X += digits * 6 / PixelsPerUnit;
        for (; digits > 0; digits--, value /= 10)
        {
            place.X -= 12 / PixelsPerUnit;
            batch.Draw(atlas, place, PlainAtlas.Digit(value % 10), Color.White, 0, Vector2.Zero, 1 / PixelsPerUnit, SpriteEffects.None, 0);
        }
    }

    /// <summary>
    /// Origin and scale assume a part of 32 × 32 pixels, which Disc and Tile are; size is in units.
    /// </summary>
    private void DrawSprite(Rectangle part, Vector2 center, float size, float angle, Color color) =>
        batch.Draw(atlas, center, part, color, angle, new Vector2(16, 16), size / 32, SpriteEffects.None, 0);

    /// <summary>
    /// Plain is 16 pixels wide and high, so dividing by 16 turns units into a scale.
    /// </summary>
    private void DrawBar(Vector2 corner, float width, Color color) =>
        batch.Draw(atlas, corner, PlainAtlas.Plain, color, 0, Vector2.Zero, new Vector2(width, 0.1f) / 16, SpriteEffects.None, 0);
}
