/*
 * Runs the shell script that ReminderKeeper prepares as a process of its own and checks which
 * notifications it sends. Open starts a private session bus and puts a Listener there under the
 * desktop's notification name; Close ends the bus and deletes the folder. The first two tests
 * write reminders, start processes whose environment WithDesktop points to that bus, wait for them
 * to end and compare Shown. The last one goes through the game itself: SaveGame plays in this
 * process to leave a save, then PlayUntilReady starts the game on the same folder.
 */
#pragma warning disable RS0030 // this test waits for another process
using System.Diagnostics;
using Engine;
using Engine.Reminders;
using Engine.Storage;
using Game.Data;
using Game.Data.Progress;
using Game.Platform;
using Game.Play;
using Game.Services.Consent;
using Game.Start;
using Sdk.Remote;
using Tmds.DBus.Protocol;

namespace Desktop.Tests;

/// <summary>The small process that reminds the player after he has left the game.</summary>
[Platform("Linux")]
public sealed class ReminderTests
{
    private static readonly TimeSpan late = TimeSpan.FromSeconds(30);   // how late a reminder may come on a very busy machine

    private string folder = null!;
    private Process bus = null!;
    private string address = null!;
    private Listener desktop = null!;

    [SetUp]
    public async Task Open()
    {
        folder = Directory.CreateTempSubdirectory("kova-reminders-").FullName;
        Environment.SetEnvironmentVariable("XDG_CONFIG_HOME", Path.Combine(folder, "config"));
        bus = Process.Start(new ProcessStartInfo("dbus-daemon", ["--session", "--nofork", "--print-address"]) { RedirectStandardOutput = true })!;
        address = (await bus.StandardOutput.ReadLineAsync())!;
        desktop = new Listener();
        var connection = new DBusConnection(address);
        await connection.ConnectAsync();
        // The handler is there before the name is taken, so a call that comes as soon as the name
        // has an owner is answered.
        connection.AddMethodHandler(desktop);
        await connection.RequestNameAsync("org.freedesktop.Notifications", RequestNameOptions.None);
    }

    [TearDown]
    public void Close()
    {
        Environment.SetEnvironmentVariable("XDG_CONFIG_HOME", null);
        bus.Kill();
        bus.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Test]
    public async Task It_shows_each_reminder_at_its_time_and_ends_with_the_last()
    {
        await ReminderKeeper.Prepare(folder, "Kova", "");
        var begun = DateTime.UtcNow;
        using (var idle = Start())   // without a reminder the process ends at once, which shows how long it takes to start on this machine
            await idle.WaitForExitAsync();
        var now = DateTime.UtcNow;
        // Two processes must be up before this time, so it grows with the measured start: an idle
        // run of 0.5 s gives 2 + 3 * 0.5 = 3.5 s from now.
        var due = now.AddSeconds(2) + (3 * (now - begun));
        // The first is an hour old and is missing from the expected texts; the others carry
        // quotes, markup and Korean that must come through the shell unchanged.
        ReminderFile.Write(folder, [
            new Reminder(1, "late", "", now.AddHours(-1)),
            new Reminder(2, "A free relic", "It ticks; a \"little\" <b>.", due),
            new Reminder(5, "수레가 꽉 찼어요", "…", due.AddSeconds(1)),
        ]);
        using var keeper = Start();
        // Both processes find the same file. Had each shown the reminders, the list below would
        // hold texts twice.
        using var second = Start();
        await second.WaitForExitAsync();
        await keeper.WaitForExitAsync();
        Assert.That(desktop.Shown.Select(one => one.Text), Is.EqualTo(new[] { "A free relic: It ticks; a \"little\" <b>.", "수레가 꽉 찼어요: …" }));
        Assert.That(desktop.Shown[0].At, Is.InRange(due, due.Add(late)));
    }

    [Test]
    public async Task What_fell_due_while_he_was_logged_out_is_shown_once_when_he_logs_in()
    {
        // Per cent signs, quotes, dollars, backslashes and backticks mean something in a desktop
        // entry or to the shell, so this name fails where one of them is not escaped.
        var profile = Directory.CreateDirectory(Path.Combine(folder, "100% \"$HOME\" \\`x`")).FullName;
        var entry = Path.Combine(folder, "config", "autostart", $"kova-reminders-{Path.GetFileName(profile)}.desktop");
        await ReminderKeeper.Prepare(profile, "Kova", "");
        ReminderFile.Write(profile, [new Reminder(1, "The cart is full", "", DateTime.UtcNow.AddSeconds(1))]);
        LoginEntry.Add(profile, "Kova");
        // The child would inherit the tester's own desktop, so its bus address and display are
        // removed and XDG_RUNTIME_DIR, where a session bus is usually found, leads to the test's
        // folder.
        var alone = new ProcessStartInfo("/bin/sh", [ReminderKeeper.FindScript(profile)]) { Environment = { ["XDG_RUNTIME_DIR"] = folder } };
        alone.Environment.Remove("DBUS_SESSION_BUS_ADDRESS");
        alone.Environment.Remove("DISPLAY");
        using var leftOver = Process.Start(alone)!;   // some systems leave the process running when the player logs out
        // The reminder falls due after one second, so after three the process must be holding it
        // back.
        await Task.Delay(3000);
        Assert.That(leftOver.HasExited, Is.False, "it waits for a desktop");

        var lines = await File.ReadAllLinesAsync(entry);
        Assert.That(lines.Single(line => line.StartsWith("TryExec=", StringComparison.Ordinal))[8..].Replace(@"\\", @"\"), Does.Exist);
        // Undoes the two escapes of a desktop entry, so 100%% becomes 100% again; the quoting that
        // is left is for the shell, which gets the text after -c.
        var command = lines.Single(line => line.StartsWith("Exec=", StringComparison.Ordinal))[5..].Replace(@"\\", @"\").Replace("%%", "%");
        for (var logins = 0; logins < 2; logins++)
        {
            using var login = Process.Start(WithDesktop(new ProcessStartInfo("sh", ["-c", command])))!;
            await login.WaitForExitAsync();
        }
        await leftOver.WaitForExitAsync();
        Assert.That((desktop.Shown.Count, File.Exists(entry)), Is.EqualTo((1, false)));
    }

    /// <summary>Goes the whole way from the real game, which the player closes, to the words on his desktop.</summary>
    [Test]
    public async Task A_player_who_has_closed_the_game_is_reminded_at_the_minute()
    {
        var home = Path.Combine(folder, "home");
        var reminders = Path.Combine(home, "Kova", "profiles", "main", "reminders.txt");
        // Tries again with more time when the machine was too slow. If saving and starting took 21
        // s, 21 + 2 is more than 22, and the next round plans 21 * 1.5 = 31.5 s.
        for (var seconds = 22.0; ;)
        {
            var start = DateTime.UtcNow;
            var due = start.AddSeconds(seconds);
            SaveGame(new DataFolder(Path.Combine(home, "Kova")), due);
            using var game = await PlayUntilReady(home);
            var taken = (DateTime.UtcNow - start).TotalSeconds;
            if (taken + 2 > seconds)
            {
                game.Kill();   // the reminder was due too early for a machine that is this busy
                await game.WaitForExitAsync();
                seconds = taken * 1.5;
                continue;
            }
            // A plain kill sends SIGTERM, which a program can answer by closing in order;
            // Process.Kill would end it at once.
            Process.Start("sh", ["-c", $"kill {game.Id}"]).WaitForExit();   // the desktop ends programs like this when the player logs out
            await game.WaitForExitAsync();
            var (closedAt, written) = (DateTime.UtcNow, File.GetLastWriteTimeUtc(reminders));
            Assert.That(desktop.Shown, Is.Empty);
            // Waits until 30 s after the due time: a game closed 5 s before it leaves 35 s. Then a
            // TimeoutException fails the test.
            await desktop.First.WaitAsync(due.Add(late) - closedAt);
            Assert.That(desktop.Shown.Single().Text, Does.Contain(":").And.Not.Contain("Push"), "in the player's language");
            Assert.That(desktop.Shown[0].At, Is.GreaterThan(closedAt).And.InRange(due.AddSeconds(-2), due.Add(late)));   // the game rounds the time to whole seconds
            Assert.That(() => File.GetLastWriteTimeUtc(reminders), Is.Not.EqualTo(written).After(30_000, 20), "the process notes that it has shown it");
            return;
        }
    }

    // Writes the save of a player who waits for the next bonus.
    private static void SaveGame(DataFolder data, DateTime due)
    {
        using var cloud = CloudServices.Current = CloudServices.OpenLocal(data);
        using var runtime = new Runtime(new RuntimeOptions { DataFolder = data, UtcStart = DateTime.UtcNow });
        FirebaseRemoteConfigHelper.Instance = new FirebaseRemoteConfigHelper(new FileRemoteConfig(runtime.Assets.PathOf("settings/remote.json")));
        AgreementPrefs.SaveAgreement(terms: true, privacy: true, optional: false);
        runtime.Settings.SetInt("PostNotifications", 1);   // the player wants to be reminded
        runtime.Settings.SetInt("PushNight", 1);   // the player wants it at night too, when the test may run
        GameLauncher.Init();
        runtime.Run(Wait.Until(() => Zantor.Framework.GetInstance()?.GetCurrentMode() is PlayMode));
        // Turns the real time into the game's own: if due is 15 s ahead of the runtime's clock,
        // the bonus comes 15 s after DataBase.Current.Now.
        DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.DungeonX2).SetAt(DataBase.Current.Now + (due - runtime.Clock.UtcNow));
        runtime.Application.End();
    }

    /// <summary>
    /// Gives back the running game, which the caller must end and dispose. The error output ends
    /// when the game exits, so a failed start throws instead of waiting for ever.
    /// </summary>
    private async Task<Process> PlayUntilReady(string home)
    {
        var start = WithDesktop(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Kova.dll")]) { RedirectStandardError = true });
        // The game finds its data in the folder Kova below this one, where SaveGame has written.
        start.Environment["XDG_DATA_HOME"] = home;
        start.Environment["SDL_AUDIODRIVER"] = "dummy";
        var game = Process.Start(start)!;
        while (await game.StandardError.ReadLineAsync() is { } line)
        {
            if (line.StartsWith("Ready to play", StringComparison.Ordinal))
                return game;
        }
        throw new AssertionException("The game has ended");
    }

    private Process Start() => Process.Start(WithDesktop(new ProcessStartInfo("/bin/sh", [ReminderKeeper.FindScript(folder)])))!;

    private ProcessStartInfo WithDesktop(ProcessStartInfo start)
    {
        start.Environment["DBUS_SESSION_BUS_ADDRESS"] = address;
        return start;
    }

    /// <summary>Stands in for the desktop's own notifications.</summary>
    private sealed class Listener : IPathMethodHandler
    {
        private readonly TaskCompletionSource first = new();

        public List<(DateTime At, string Text)> Shown { get; } = [];

        public Task First => first.Task;

        public string Path => "/org/freedesktop/Notifications";

        public bool HandlesChildPaths => false;

        /// <summary>
        /// Answers GetServerInformation and takes every other call for Notify.
        /// </summary>
        public ValueTask HandleMethodAsync(MethodContext context)
        {
            if (context.Request.MemberAsString == "GetServerInformation")
            {
                using var description = context.CreateReplyWriter("ssss");
                foreach (var word in (string[])["Desktop", "Tests", "1", "1.2"])
                    description.WriteString(word);
                context.Reply(description.CreateMessage());
                return ValueTask.CompletedTask;
            }
            var call = context.Request.GetBodyReader();
            // The reader only goes forward, so the program's name, the number of the notification
            // to replace and the icon are read to reach title and text.
            call.ReadString();
            call.ReadUInt32();
            call.ReadString();
            Shown.Add((DateTime.UtcNow, $"{call.ReadString()}: {call.ReadString()}"));
            using var reply = context.CreateReplyWriter("u");
            // The count serves as the notification's number, 1 for the first, so it is not 0.
            reply.WriteUInt32((uint)Shown.Count);
            context.Reply(reply.CreateMessage());
            // Runs for each notification; SetResult would throw at the second.
            first.TrySetResult();
            return ValueTask.CompletedTask;
        }
    }
}
