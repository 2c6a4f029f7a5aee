using Engine.Storage;
using Testers.Push;

namespace Testers;

/// <summary>What the program understands in builds for testers only.</summary>
public static class TesterOptions
{
    private const string Scene = "--scene";
    private const string Push = "--push";

    /// <summary>"--scene NAME": what is started in place of the game; null for the game.</summary>
    public static Action? FindScene(string[] arguments)
    {
        if (ReadAfter(Scene, arguments) is not { } words)
            return null;
        return words is [var name, ..] && TestScenes.Names.Contains(name)
            ? () => TestScenes.Start(name)
            : throw new ArgumentException($"{Scene} needs one of these: {string.Join(", ", TestScenes.Names)}");
    }

    /// <summary>"--push title=… body=… topic=… name=value": sends a message to the running program. False when nobody asks for that.</summary>
    public static bool Send(DataFolder data, string[] arguments)
    {
        if (ReadAfter(Push, arguments) is not { } words)
            return false;
        if (words.Length == 0 || words.Any(word => word.IndexOf('=') < 1))
            throw new ArgumentException($"{Push} needs what the message says, and stands last: title=… body=… topic=… name=value");
        LocalMessaging.Send(data, words);
        return true;
    }

    private static string[]? ReadAfter(string option, string[] arguments) =>
        Array.IndexOf(arguments, option) is >= 0 and var place ? arguments[(place + 1)..] : null;
}
