using Engine;

namespace Sdk.Support;

/// <summary>Shows a page of the web inside the game, with a bar at its top that closes it. A desktop has its browser instead.</summary>
public interface IWebView
{
    /// <summary>The page is there, though not all of it.</summary>
    event Action? PageCommitted;

    event Action? PageFinished;

    /// <summary>Told the code of the error and its text.</summary>
    event Action<int, string>? PageFailed;

    /// <summary>The player wants to leave: by the bar, or by the back key where there is no page before this one.</summary>
    event Action? CloseRequested;

    /// <summary>The page talks to the game: a word, and what belongs to it.</summary>
    event Action<string, IReadOnlyDictionary<string, string>>? MessageReceived;

    /// <summary>Of the page that it shows now, which may have led to another one.</summary>
    string Address { get; }

    void SetBar(string closeText, Color background, Color text);

    /// <summary>In pixels, from the upper left corner of the screen.</summary>
    void SetFrame(Rect place);

    void Load(string address);

    void Show();

    /// <summary>Keeps the page.</summary>
    void Hide();

    /// <summary>Runs a script in the page. The code is "0" when nothing went wrong.</summary>
    Task<(string Code, string Data)> Evaluate(string script);
}
