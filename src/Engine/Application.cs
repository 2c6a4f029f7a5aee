using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The program as the operating system sees it: whether its window is in use, and when it ends.</summary>
public sealed class Application
{
    private const double LongestLeave = 3;
    private const double DoubleClickSeconds = 1;
    private const int MostMillisecondsToRefuse = 20_000;   // on a busy computer the system's helper for web pages may search for a browser for over five seconds

    private bool isInFront = true;
    private bool isCovered;
    private Task? leaving;
    private double endsAt;
    private (string Address, double At) opened = ("", 0);

    /// <summary>The player has turned to another window (false) or come back (true).</summary>
    public event Action<bool>? FocusChanged;

    /// <summary>Raised when the player minimises the window (true) or restores it (false). A click into another window does not count.</summary>
    public event Action<bool>? Paused;

    /// <summary>Raised when the program is about to end, for work that takes longer, such as an upload. The program waits for it, but not long.</summary>
    public event Func<Task>? Leaving;

    /// <summary>Raised once, just before the program ends. There is time to write files, but no further frame.</summary>
    public event Action? Quitting;

    /// <summary>Raised once after all handlers of <see cref="Quitting"/> have run, for storing what they have changed.</summary>
    public event Action? Ended;

    /// <summary>Raised instead of opening a browser when there is no window.</summary>
    public event Action<string>? AddressOpened;

    /// <summary>Raised when this computer has shown no browser for a web page. Its address is in the clipboard then.</summary>
    public event Action? AddressRefused;

    /// <summary>Raised instead of using the system's clipboard when there is no window.</summary>
    public event Action<string>? TextCopied;

    /// <summary>The version of the game, such as "1.2.345". Its last number tells apart any two builds.</summary>
    public string Version => Runtime.Current.Options.Version;

    /// <summary>The operating system and processor, such as "Debian GNU/Linux 12 (X64)", for the support team.</summary>
    public string DeviceModel { get; } = $"{RuntimeInformation.OSDescription} ({RuntimeInformation.OSArchitecture})";

    public bool HasFocus { get; private set; } = true;

    public bool IsPaused { get; private set; }

    /// <summary>Whether the program is about to end and handlers of <see cref="Leaving"/> are still at work.</summary>
    public bool IsLeaving { get; private set; }

    public bool IsQuitting { get; private set; }

    /// <summary>Set by <see cref="Quit"/>; the window ends the program after this frame.</summary>
    public bool WantsToQuit { get; private set; }

    public void Quit() => WantsToQuit = true;

    /// <summary>
    /// Shows a web page in the player's browser; a double click opens it only once. Addresses of any other kind are refused, because they could start a
    /// program.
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
            Show(page.AbsoluteUri).Forget();
    }

    public void CopyText(string text)
    {
        if (Runtime.Current.Options.IsWindowed)
            Sdl.SDL_SetClipboardText(text);
        else
            TextCopied?.Invoke(text);
    }

    /// <summary>Called by the window when the player turns to it or to another one.</summary>
    public void SetFocus(bool hasFocus)
    {
        isInFront = hasFocus;
        RefreshFocus();
    }

    /// <summary>
    /// Tells whether a page of another service lies over the game in the game's own window. Until it is closed, the game behaves as if the player had turned
    /// to another window.
    /// </summary>
    public void SetCovered(bool covered)
    {
        isCovered = covered;
        RefreshFocus();
    }

    /// <summary>Called by the window when it is minimised or restored.</summary>
    public void SetPaused(bool isPaused)
    {
        if (IsPaused == isPaused)
            return;
        IsPaused = isPaused;
        Tell(Paused, listener => listener(IsPaused));
    }

    /// <summary>Called by the window in each frame once the program is to end, until it returns true.</summary>
    public bool IsReadyToEnd()
    {
        var now = Runtime.Current.Clock.WallTime;
        if (leaving == null)
        {
            (IsLeaving, endsAt) = (true, now + LongestLeave);
            var tasks = new List<Task>();
            Tell(Leaving, listener => tasks.Add(listener()));
            tasks.ForEach(static task => task.Forget());   // logs the failure of each task, as nothing else would
            leaving = Task.WhenAll(tasks);
        }
        return leaving.IsCompleted || now >= endsAt;
    }

    /// <summary>Called by the window when the program ends, for whatever reason.</summary>
    public void End()
    {
        if (IsQuitting)
            return;
        IsLeaving = IsQuitting = true;
        Tell(Quitting, static listener => listener());
        Tell(Ended, static listener => listener());
    }

    private async Task Show(string address)
    {
        if (await Runtime.Current.Background.Run(() => HasBrowser(address)))
            return;
        CopyText(address);
        AddressRefused?.Invoke();
    }

    // The operating system's helper for web pages ends with a code that tells whether it has found a browser. If it keeps running, it is the browser itself.
    private static bool HasBrowser(string address)
    {
        try
        {
            using var helper = Process.Start(new ProcessStartInfo(address) { UseShellExecute = true });
            return helper == null || OperatingSystem.IsWindows() || !helper.WaitForExit(MostMillisecondsToRefuse) || helper.ExitCode == 0;
        }
        catch (Win32Exception)
        {
            return false;   // this system has no helper that opens web pages
        }
    }

    private void RefreshFocus()
    {
        var hasFocus = isInFront && !isCovered;
        if (HasFocus == hasFocus)
            return;
        HasFocus = hasFocus;
        Tell(FocusChanged, listener => listener(HasFocus));
    }

    // A handler that fails must not stop the others, which may have to save.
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
