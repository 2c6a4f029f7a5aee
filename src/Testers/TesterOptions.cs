using Engine.Storage;
using Testers.Push;

namespace Testers;

/// <summary>Options of the command line that only builds for testers have.</summary>
public static class TesterOptions
{
    private const string Scene = "--scene";
    private const string Push = "--push";

    /// <summary>The scene to start instead of the game, chosen by "--scene NAME"; null for the game.</summary>
    public static Action? FindScene(string[] arguments)
    {
        if (ReadAfter(Scene, arguments) is not { } words)
            return null;
        return words is [var name, ..] && TestScenes.Names.Contains(name)
            ? () => TestScenes.Start(name)
            : throw new ArgumentException($"{Scene} needs one of these: {string.Join(", ", TestScenes.Names)}");
    }

    /// <summary>Sends a message to the running game if the options are "--push title=… body=… topic=… name=value"; otherwise returns false.</summary>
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
