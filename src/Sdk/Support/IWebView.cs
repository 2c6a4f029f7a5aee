using Engine;

namespace Sdk.Support;

/// <summary>Shows a web page inside the game, with a bar at the top to close it. Desktops use the browser instead.</summary>
public interface IWebView
{
    /// <summary>Raised when the page has begun to appear, before it is complete.</summary>
    event Action? PageCommitted;

    event Action? PageFinished;

    /// <summary>Raised with the code and the text of an error.</summary>
    event Action<int, string>? PageFailed;

    /// <summary>Raised when the player wants to close the page, by the bar or by the back key on the first page.</summary>
    event Action? CloseRequested;

    /// <summary>Raised when the page sends a message to the game, with a name and values.</summary>
    event Action<string, IReadOnlyDictionary<string, string>>? MessageReceived;

    /// <summary>The address of the current page, which may differ from the one that was opened.</summary>
    string Address { get; }

    void SetBar(string closeText, Color background, Color text);

    /// <summary>Places the view, in pixels from the upper left corner of the screen.</summary>
    void SetFrame(Rect place);

    void Load(string address);

    void Show();

    /// <summary>Hides the view without closing the page.</summary>
    void Hide();

    /// <summary>Runs a script in the page. The code is "0" after success.</summary>
    Task<(string Code, string Data)> Evaluate(string script);
}
