/*
 * Builds a runtime with a practice room and times its frames in two phases, playing and painting.
 * Play can be called several times and continues the same fight, so a first call without measuring
 * can warm it up.
 */
using AutoPlayer;
using Engine.Display;
using Game.Start;
using Game.Start.Practice;

namespace Fight;

/// <summary>One fight in the practice room, as a window would play it: everything runs but the graphics card.</summary>
internal sealed class PracticeFight : IDisposable
{
    private readonly Runtime runtime = new(new RuntimeOptions { HasFonts = true, RandomSeed = 1 });
    private readonly APracticeRoom room;
    /// <summary>
    /// Made once, so that the loop in Play creates no delegates while memory is measured.
    /// </summary>
    private readonly Action playFrame, paintFrame;

    public PracticeFight(Func<ITableStore, PracticeSetup> choose)
    {
        runtime.Painter.DrawsAhead = true;   // as in a window
        GameAssets.Register();
        runtime.Scenes.Persistent.Add(new Entity("SceneLoader")).Add(new SceneLoader());
        runtime.Scenes.Persistent.Add(new Entity("Framework")).Add(new StillFramework());
        room = runtime.Scenes.Persistent.Add(new Entity("Room")).Add(new APracticeRoom { Choose = choose });
        (playFrame, paintFrame) = (() => runtime.RunFrame(1 / 60.0), new BlindWindow(runtime, 1920, 1080).Draw);
    }

    public int Wave => room.Wave;

    /// <summary>How much was drawn while the fight was measured.</summary>
    public (long Quads, long Calls) Drawn { get; private set; }

    public Phase Playing { get; } = new();

    public Phase Painting { get; } = new();

    public void Play(int seconds, bool isMeasured)
    {
        // Each frame advances the game by a sixtieth of a second, however long it takes: 30
        // seconds are 1800 frames.
        for (var frame = 0; frame < seconds * 60; frame++)
        {
            // The room may have no hero yet. Setting this before each frame also covers a hero who
            // appears later, so the fight does not end by his death.
            if (room.Hero is { } hero)
                hero.NoDamage = true;
            Playing.Run(playFrame, isMeasured);
            Painting.Run(paintFrame, isMeasured);
            if (isMeasured)
                Drawn = (Drawn.Quads + runtime.Painter.Batch.QuadCount, Drawn.Calls + runtime.Painter.Batch.RunCount);
        }
    }

    public void Dispose() => runtime.Dispose();
}
