/*
 * Runs one engine battle until Frames has all its times and prints them. With "logic" it drives
 * the runtime itself, and with "draw" the window does so and reports each frame shown. Other
 * arguments end it with exit code 2.
 */
using Battle;
using Engine;
using Engine.Display;

Log.Written += entry => Console.Error.WriteLine(entry.StackTrace ?? entry.Message);
if (args is not ["logic" or "draw"])
{
    Console.Error.WriteLine("Battle logic | draw");
    return 2;
}
var isShown = args[0] == "draw";
using var runtime = new Runtime(new RuntimeOptions { IsWindowed = isShown, ContentFolder = Path.Combine(AppContext.BaseDirectory, "content") });
var frames = new Frames();
EngineBattle? battle = null;
if (isShown)
{
    using var window = new Window(
        runtime, new WindowOptions { Width = 1280, Height = 720, HasSound = false, WaitsForDisplay = false, FrameSeconds = Rules.StepTime });
    window.FrameShown += () =>
    {
        if (!frames.Note(battle!))
            window.Close();
    };
    window.Run(() => battle = new EngineBattle(runtime, isShown));
}
else
{
    battle = new EngineBattle(runtime, isShown);
    do
        runtime.RunFrame(Rules.StepTime);
    while (frames.Note(battle));
}
return 0;
