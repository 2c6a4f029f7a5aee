using Fight;
using Game.Start;
using Game.Start.Practice;

#pragma warning disable RS0030 // a tool: it prints to the terminal

// The fullest room: a hero who fights thirty monsters at a time for a quarter of an hour. Everything runs but the graphics card.
const int Monsters = 30;
const int WarmUpSeconds = 30;
const int MeasuredSeconds = 900;

Log.Written += entry =>
{
    if (entry.Level == LogLevel.Error)
        Console.Error.WriteLine(entry.StackTrace ?? entry.Message);
};
using var runtime = new Runtime(new RuntimeOptions { HasFonts = true, RandomSeed = 1 });
runtime.Painter.DrawsAhead = true;   // as in a window
GameAssets.Register();
runtime.Scenes.Persistent.Add(new Entity("SceneLoader")).Add(new SceneLoader());
runtime.Scenes.Persistent.Add(new Entity("Framework")).Add(new StillFramework());
var setup = new PracticeSetup { MonstersInWave = Monsters };
if (args is [var heroId])
    setup = setup with { HeroId = int.Parse(heroId), HeroStar = 5, Habit = static hero => hero.Fever.AddCumulate(15000) };
var room = runtime.Scenes.Persistent.Add(new Entity("Room")).Add(new APracticeRoom { Choose = _ => setup });

var play = new Phase();
var paint = new Phase();
Action playFrame = () => runtime.RunFrame(1 / 60.0), paintFrame = runtime.Painter.Paint;
var (quads, calls) = (0L, 0L);
for (var frame = 0; frame < (WarmUpSeconds + MeasuredSeconds) * 60; frame++)
{
    if (room.Hero is { } hero)
        hero.NoDamage = true;
    var isMeasured = frame >= WarmUpSeconds * 60;
    play.Run(playFrame, isMeasured);
    paint.Run(paintFrame, isMeasured);
    (quads, calls) = isMeasured ? (quads + runtime.Painter.Batch.QuadCount, calls + runtime.Painter.Batch.RunCount) : default;
}
Console.WriteLine($"wave {room.Wave}, {quads / MeasuredSeconds / 60} quads in {calls / MeasuredSeconds / 60} calls a frame");
Console.WriteLine("            median    99th   slowest   allocated a frame");
play.Print("play");
paint.Print("draw");
