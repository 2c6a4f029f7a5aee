using System.Diagnostics;
using System.Text;
using Engine.Storage;

namespace Engine.Reminders;

/// <summary>
/// A small process that stays when the game is closed, shows its reminders, and ends after the last one. No operating system does this for programs that
/// are not installed. It is a script beside the player's save that needs only what the system has, so the game can be replaced, moved and
/// deleted meanwhile.
/// </summary>
internal static class ReminderKeeper
{
    // What shows notifications: scripts on macOS, a message on the session bus on Linux, for which systems without systemd have another program.
    private const string Script = """
        #!/bin/sh
        # Shows the reminders of a game while it is closed, and ends after the last one. The game writes this file anew.
        game='{game}'
        exec </dev/null >/dev/null 2>&1
        trap '' HUP INT   # the terminal in which the game was started may be closed
        folder=${0%/*}
        cd /
        service=org.freedesktop.Notifications
        call="busctl --user -- call $service /org/freedesktop/Notifications $service"
        case $(command -v osascript || command -v busctl) in
            *osascript)
                has_desktop() { :; }
                show() { osascript -e 'on run argv' -e 'display notification (item 2 of argv) with title (item 1 of argv)' -e 'end run' "$1" "$2"; } ;;
            *busctl)
                has_desktop() { $call GetServerInformation; }
                show() { $call Notify 'susssasa{sv}i' "$game" 0 "$folder/reminders.svg" "$1" "$2" 0 0 -1; } ;;
            *)
                has_desktop() { command -v notify-send && dbus-send --print-reply --dest=$service /org/freedesktop/Notifications $service.GetServerInformation; }
                show() { has_desktop && notify-send -a "$game" -i "$folder/reminders.svg" -- "$1" "$2"; } ;;   # old ones fail in silence
        esac
        [ "$1" != --test ] || { has_desktop; exit; }

        # The latest process is in charge: one that has outlived the player's session may no longer reach his desktop.
        ln -sfn $$ "$folder/reminders.keeper"
        last=$(date -r "$folder/reminders.txt" +%s) || last=$(date +%s)   # all reminders up to then were shown
        while keeper=$(readlink "$folder/reminders.keeper"); [ "${keeper:-$$}" = $$ ]; do
            now=$(date +%s) pause=60 shown='' waiting=''   # it looks once a minute, as the computer may sleep and the player come back to the game
            while IFS='	' read -r due title text && [ "$due" ]; do
                if [ "$due" -gt "$now" ]; then
                    waiting=yes
                    [ $((due - now)) -ge $pause ] || pause=$((due - now))
                elif [ "$due" -gt "$last" ]; then
                    shown=yes
                    show "$title" "$text" </dev/null || { shown='' waiting=yes pause=10 now=$last; break; }   # there is no desktop yet, or none any more
                fi
            done <"$folder/reminders.txt"
            last=$now
            [ ! "$shown" ] || touch -d "@$now" "$folder/reminders.txt"
            if [ ! "$waiting" ]; then
                rm -f "${XDG_CONFIG_HOME:-$HOME/.config}/autostart/$(echo "$game" | tr A-Z a-z)-reminders-${folder##*/}.desktop"
                exit
            fi
            sleep $pause
        done

        """;

    public static string FindScript(string folder) => Path.Combine(folder, "reminders.sh");

    /// <summary>Puts the script into the player's folder, and tells whether this system shows notifications.</summary>
    public static async Task<bool> Prepare(string folder, string game, string icon)
    {
        try
        {
            File.Delete(Path.Combine(folder, "reminders.json"));   // the process of an older version may still wait; without its file it ends
            if (OperatingSystem.IsWindows())
                return true;
            var (script, text) = (FindScript(folder), Script.Replace("{game}", game, StringComparison.Ordinal));
            if (!File.Exists(script) || await File.ReadAllTextAsync(script) != text)
                WholeFile.Write(script, file => file.Write(Encoding.UTF8.GetBytes(text)));
            File.SetUnixFileMode(script, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
            if (File.Exists(icon))
                File.Copy(icon, Path.Combine(folder, "reminders.svg"), overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The script that shows reminders is not up to date: {error.Message}");
        }
        using var test = File.Exists(FindScript(folder)) ? Start(folder, "--test") : null;   // on a full disk it may be missing
        if (test == null)
            return false;
        await test.WaitForExitAsync();
        return test.ExitCode == 0;
    }

    public static Process? Start(string folder, params string[] arguments)
    {
        try
        {
            return Process.Start(OperatingSystem.IsWindows() ? WindowsKeeper.Describe(folder) : new ProcessStartInfo("/bin/sh", [FindScript(folder), .. arguments]));
        }
        catch (System.ComponentModel.Win32Exception error)
        {
            Log.Warning($"Nobody keeps the reminders: {error.Message}");
            return null;
        }
    }
}
