using System.Diagnostics;
using Engine.Reminders;
using Tmds.DBus.Protocol;

namespace Desktop.Tests;

/// <summary>What stays of the program when the player has left the game.</summary>
[Platform("Linux")]
public sealed class ReminderTests
{
    private string folder = null!;
    private Process bus = null!;
    private string address = null!;
    private Listener desktop = null!;

    [SetUp]
    public async Task Open()
    {
        folder = Directory.CreateTempSubdirectory("kova-reminders-").FullName;
        bus = Process.Start(new ProcessStartInfo("dbus-daemon", ["--session", "--nofork", "--print-address"]) { RedirectStandardOutput = true })!;
        address = (await bus.StandardOutput.ReadLineAsync())!;
        desktop = new Listener();
        var connection = new DBusConnection(address);
        await connection.ConnectAsync();
        connection.AddMethodHandler(desktop);
        await connection.RequestNameAsync("org.freedesktop.Notifications", RequestNameOptions.None);
    }

    [TearDown]
    public void Close()
    {
        bus.Kill();
        bus.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Test]
    public async Task It_shows_each_reminder_at_its_time_and_ends_with_the_last()
    {
        var now = DateTime.UtcNow;
        ReminderFile.Write(folder, [
            new Reminder(1, "late", "", now.AddSeconds(-5)),
            new Reminder(2, "A free relic", "It ticks; a \"little\" <b>.", now.AddSeconds(3)),
            new Reminder(5, "수레가 꽉 찼어요", "…", now.AddSeconds(4)),
        ]);
        using var keeper = Start();
        using var second = Start();
        await second.WaitForExitAsync();
        await keeper.WaitForExitAsync();
        Assert.That(desktop.Shown.Select(one => one.Text), Is.EqualTo(new[] { "A free relic: It ticks; a \"little\" <b>.", "수레가 꽉 찼어요: …" }));
        Assert.That(desktop.Shown[0].At, Is.EqualTo(now.AddSeconds(3)).Within(TimeSpan.FromSeconds(1)));
    }

    private Process Start()
    {
        var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Kova.dll"), ReminderKeeper.Argument, folder]);
        start.Environment["DBUS_SESSION_BUS_ADDRESS"] = address;
        return Process.Start(start)!;
    }

    /// <summary>Stands in for the desktop's own notifications.</summary>
    private sealed class Listener : IPathMethodHandler
    {
        public List<(DateTime At, string Text)> Shown { get; } = [];

        public string Path => "/org/freedesktop/Notifications";

        public bool HandlesChildPaths => false;

        public ValueTask HandleMethodAsync(MethodContext context)
        {
            var call = context.Request.GetBodyReader();
            call.ReadString();
            call.ReadUInt32();
            call.ReadString();
            Shown.Add((DateTime.UtcNow, $"{call.ReadString()}: {call.ReadString()}"));
            using var reply = context.CreateReplyWriter("u");
            reply.WriteUInt32((uint)Shown.Count);
            context.Reply(reply.CreateMessage());
            return ValueTask.CompletedTask;
        }
    }
}
