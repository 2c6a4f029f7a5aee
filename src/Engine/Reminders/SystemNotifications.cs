/*
 * Checks whether this system can show a notification, and shows one. On Linux both go through a
 * session bus connection that is opened for that one call, while macOS runs a script in a separate
 * process. Failures of the bus, or of starting that process, end in a false answer or a logged
 * warning.
 */
using System.Diagnostics;
using Tmds.DBus.Protocol;

namespace Engine.Reminders;

/// <summary>Shows notifications: over the session bus on Linux, by the script host on macOS. Windows has its own <see cref="WindowsKeeper"/>.</summary>
internal static class SystemNotifications
{
    private const string Service = "org.freedesktop.Notifications";
    private const string Application = "Kova";

    /// <summary>
    /// Title and text arrive as arguments, not as part of the script, so quotes in them need no
    /// escaping.
    /// </summary>
    private const string MacScript = """
        on run argv
        display notification (item 2 of argv) with title (item 1 of argv)
        end run
        """;

    /// <summary>Whether any service on this system would show a notification.</summary>
    public static async Task<bool> AreShown()
    {
        if (!OperatingSystem.IsLinux())
            return OperatingSystem.IsWindows() || OperatingSystem.IsMacOS();
        if (DBusAddress.Session is not { } address)
            return false;
        try
        {
            using var bus = new DBusConnection(address);
            await bus.ConnectAsync();
            // A service that is not running yet also counts if the bus can start it on demand.
            return (await bus.ListServicesAsync()).Contains(Service) || (await bus.ListActivatableServicesAsync()).Contains(Service);
        }
        catch (DBusExceptionBase)
        {
            return false;
        }
    }

    public static async Task Show(string title, string text)
    {
        try
        {
            if (OperatingSystem.IsMacOS())
                await Run("/usr/bin/osascript", "-e", MacScript, title, text);
            else
                await ShowOnBus(title, text);
        }
        catch (Exception error) when (error is DBusExceptionBase or System.ComponentModel.Win32Exception)
        {
            Log.Warning($"A reminder cannot be shown: {error.Message}");
        }
    }

    private static async Task ShowOnBus(string title, string text)
    {
        using var bus = new DBusConnection(DBusAddress.Session!);
        await bus.ConnectAsync();
        await bus.CallMethodAsync(Write());

        MessageBuffer Write()
        {
            using var call = bus.GetMessageWriter();
            // The signature fixes the order and types of the writes below: s, u, s, s, s, then as
            // (an array of strings), a{sv} (a dictionary) and i. Changing one write means changing
            // the signature too.
            call.WriteMethodCallHeader(Service, "/org/freedesktop/Notifications", Service, "Notify", "susssasa{sv}i", MessageFlags.None);
            call.WriteString(Application);
            call.WriteUInt32(0);   // the new notification replaces no earlier one
            call.WriteString(FindIcon());
            call.WriteString(title);
            call.WriteString(text);
            call.WriteArray(Array.Empty<string>());   // the notification has no buttons
            // Empty, but still written, because the signature announces a dictionary here.
            call.WriteDictionary(Array.Empty<KeyValuePair<string, VariantValue>>());
            call.WriteInt32(-1);   // shown for as long as the desktop usually does
            return call.CreateMessage();
        }
    }

    private static string FindIcon()
    {
        // Fresh options search for the content folder by themselves, so this works without a
        // running engine.
        var icon = Path.Combine(new RuntimeOptions().ContentFolder, "sprites", "ui", "window-icon.svg");
        return File.Exists(icon) ? icon : "";
    }

    private static async Task Run(string program, params string[] arguments)
    {
        // Each argument reaches the program as it is, with no shell to split it at spaces.
        using var process = Process.Start(program, arguments);
        await process.WaitForExitAsync();
    }
}
