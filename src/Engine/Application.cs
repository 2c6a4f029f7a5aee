using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The program as the player's system sees it: whether somebody plays it now, and its end.</summary>
public sealed class Application
{
    private const double LongestLeave = 3;
    private const double DoubleClickSeconds = 1;

    private bool isInFront = true;
    private bool isCovered;
    private Task? leaving;
    private double endsAt;
    private (string Address, double At) opened = ("", 0);

    /// <summary>The player has turned to another window (false) or come back (true).</summary>
    public event Action<bool>? FocusChanged;

    /// <summary>The player has put the window away (true) or taken it up again (false). A click into another window is not enough.</summary>
    public event Action<bool>? Paused;

    /// <summary>Raised when the program is about to end, for what takes longer, such as an upload. It is waited for, but not long.</summary>
    public event Func<Task>? Leaving;

    /// <summary>Raised once, just before the program ends. There is time to write files, not for a frame.</summary>
    public event Action? Quitting;

    /// <summary>Raised once, after all have heard of <see cref="Quitting"/>: for whoever writes down what they have said at the last moment.</summary>
    public event Action? Ended;

    /// <summary>Raised instead of a browser where there is no window.</summary>
    public event Action<string>? AddressOpened;

    /// <summary>Raised instead of the system's clipboard where there is no window.</summary>
    public event Action<string>? TextCopied;

    /// <summary>Such as "1.2".</summary>
    public string Version { get; } = typeof(Application).Assembly.GetName().Version?.ToString(2) ?? "";

    /// <summary>What the game runs on, such as "Debian GNU/Linux 12 (X64)", for those who help the player.</summary>
    public string DeviceModel { get; } = $"{RuntimeInformation.OSDescription} ({RuntimeInformation.OSArchitecture})";

    public bool HasFocus { get; private set; } = true;

    public bool IsPaused { get; private set; }

    /// <summary>The program is about to end, and what <see cref="Leaving"/> asks for is on its way.</summary>
    public bool IsLeaving { get; private set; }

    public bool IsQuitting { get; private set; }

    /// <summary>Set by <see cref="Quit"/>; the host ends the program after this frame.</summary>
    public bool WantsToQuit { get; private set; }

    public void Quit() => WantsToQuit = true;

    /// <summary>
    /// Shows a page of the web in the player's browser, and only one for a double click. Anything else is refused, because it could
    /// start a program.
    /// </summary>
    public void OpenAddress(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || (page.Scheme != Uri.UriSchemeHttp && page.Scheme != Uri.UriSchemeHttps))
        {
            Log.Warning($"'{address}' is no page of the web");
            return;
        }
        var (last, now) = (opened, Runtime.Current.Clock.RealTime);
        if (last.Address == page.AbsoluteUri && now - last.At < DoubleClickSeconds)
            return;
        opened = (page.AbsoluteUri, now);
        if (!Runtime.Current.Options.IsWindowed)
            AddressOpened?.Invoke(page.AbsoluteUri);
        else
            Runtime.Current.Background.Run(() => Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose()).Forget();
    }

    /// <summary>Puts a text where the player can paste it from.</summary>
    public void CopyText(string text)
    {
        if (Runtime.Current.Options.IsWindowed)
            Sdl.SetClipboard(text);
        else
            TextCopied?.Invoke(text);
    }

    /// <summary>Called by the host.</summary>
    public void SetFocus(bool hasFocus)
    {
        isInFront = hasFocus;
        RefreshFocus();
    }

    /// <summary>For a page in the game's window that is none of the game's: until it is gone the player is elsewhere, whatever window he looks at.</summary>
    public void SetCovered(bool covered)
    {
        isCovered = covered;
        RefreshFocus();
    }

    /// <summary>Called by the host.</summary>
    public void SetPaused(bool isPaused)
    {
        if (IsPaused == isPaused)
            return;
        IsPaused = isPaused;
        Tell(Paused, listener => listener(IsPaused));
    }

    /// <summary>Called by the host in each frame once the program is to end, until the answer is true.</summary>
    public bool IsReadyToEnd()
    {
        var now = Runtime.Current.Clock.WallTime;
        if (leaving == null)
        {
            (IsLeaving, endsAt) = (true, now + LongestLeave);
            var tasks = new List<Task>();
            Tell(Leaving, listener => tasks.Add(listener()));
            tasks.ForEach(static task => task.Forget());   // so that a failure is logged
            leaving = Task.WhenAll(tasks);
        }
        return leaving.IsCompleted || now >= endsAt;
    }

    /// <summary>Called by the host when the program ends, however that came about.</summary>
    public void End()
    {
        if (IsQuitting)
            return;
        IsLeaving = IsQuitting = true;
        Tell(Quitting, static listener => listener());
        Tell(Ended, static listener => listener());
    }

    private void RefreshFocus()
    {
        var hasFocus = isInFront && !isCovered;
        if (HasFocus == hasFocus)
            return;
        HasFocus = hasFocus;
        Tell(FocusChanged, listener => listener(HasFocus));
    }

    // One that fails must keep no other from what it has to do, such as saving.
    private static void Tell<T>(T? listeners, Action<T> call)
        where T : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                call(listener);
            }
            catch (Exception exception)
            {
                Log.Error($"{listener.Method.DeclaringType?.Name}.{listener.Method.Name}", exception);
            }
        }
    }
}
