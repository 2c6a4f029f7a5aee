#pragma warning disable RS0030 // a tool: it prints to the terminal
using Fight;
using Game.Play.Practice;

// The fullest room: a hero who fights thirty monsters at a time for two minutes. Everything runs but the graphics card.
const int Monsters = 30;
const int WarmUpSeconds = 30;
const int MeasuredSeconds = 90;

Log.Written += entry =>
{
    if (entry.Level == LogLevel.Error)
        Console.Error.WriteLine(entry.StackTrace ?? entry.Message);
};
using var runtime = new Runtime(new RuntimeOptions { HasFonts = true, RandomSeed = 1 });
GameAssets.Register();
runtime.Scenes.Persistent.Add(new Entity("SceneLoader")).Add(new SceneLoader());
runtime.Scenes.Persistent.Add(new Entity("Framework")).Add(new StillFramework());
var room = runtime.Scenes.Persistent.Add(new Entity("Room")).Add(new APracticeRoom { Choose = _ => new PracticeSetup { MonstersInWave = Monsters } });

var play = new Phase();
var paint = new Phase();
for (var frame = 0; frame < (WarmUpSeconds + MeasuredSeconds) * 60; frame++)
{
    if (room.Hero is { } hero)
        hero.NoDamage = true;
    var isMeasured = frame >= WarmUpSeconds * 60;
    play.Run(() => runtime.RunFrame(1 / 60.0), isMeasured);
    paint.Run(runtime.Painter.Paint, isMeasured);
}
Console.WriteLine($"wave {room.Wave}, {runtime.Painter.Batch.QuadCount} quads in {runtime.Painter.Batch.RunCount} calls at the end");
Console.WriteLine("            median    99th   slowest   allocated a frame");
play.Print("play");
paint.Print("draw");
