/*
 * Plays a random but repeatable story on three separately loaded games that share one clock. In
 * each step the player either takes up a device or does something with the one he holds, then time
 * passes on all of them. After that every device may report what it finds wrong, and Compare
 * checks the save that the held device has just brought from the title. For this the test keeps
 * its own record of cloud copies, accounts and gifts, filled while the story runs.
 */
using AutoPlayer;

namespace Game.Tests.Start;

/// <summary>
/// A player has the game on three devices. He plays here and there, leaves one on and takes another, closes it or lets its battery run out, has no
/// connection now and then, opens letters, pays, lets devices sleep, and changes the language. When he comes from the title and was not asked, he
/// must have all that this device and the cloud had.
/// </summary>
[Category("Slow")]
public sealed class ThreeDevicesTests
{
    private const int Remembered = 20;

    private static readonly string[] names = ["phone", "laptop", "desk"];

    private readonly Story story = new();
    private readonly List<string> gifts = [];   // the ids of all letters and orders
    /// <summary>
    /// Accounts that Compare has met on a settled device. LookIntoCloud asks only for these.
    /// </summary>
    private readonly HashSet<string> accounts = [];
    private readonly List<(string Account, Dictionary<string, string> Save)> inCloud = [];   // the last saves in the cloud, one of which each device has read
    private Random random = null!;
    private List<dynamic> devices = null!;   // objects from separately loaded games
    private dynamic held = null!;
    /// <summary>
    /// The true time, moved on only by Pass and by sleep. Turning the clock of a device leaves it
    /// alone.
    /// </summary>
    private DateTime now;

    /// <summary>
    /// The seed fixes the choices made here, so a failure can be played again by its number.
    /// </summary>
    private static IEnumerable<int> Seeds => Enumerable.Range(1, TestRun.IsLong ? 8 : 1);

    [TestCaseSource(nameof(Seeds))]
    public void Whatever_is_earned_bought_or_chosen_on_one_device_is_there_on_all(int seed)
    {
        using var folder = new TemporaryFolder();
        (random, now) = (new Random(seed), new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc));
        // With an even seed the third device begins with another account. Seed 1, the only one in
        // a short run, gives all three the same.
        devices = [.. names.Select((name, number) => new OwnGame().Create<Device>(folder.Path, name, number, seed % 2 == 0 && number == 2 ? "other" : "player"))];
        held = devices[0];
        held.Start(now, seed);
        held.GrowRich();
        for (var step = 0; step < (TestRun.IsLong ? 1000 : 40); step++)
        {
            if (!held.IsOn)
                TakeUp();
            else
                DoSomething();
            Pass(random.Next(12) == 0 ? 35 : random.NextDouble() * 3);
            story.Add($"\n{step} {string.Join("; ", devices)}");
            // Compare runs first, while the query is built, although its text comes last. The
            // devices are asked one by one, and only until one of them has something to report.
            var wrong = devices.Select(device => (string)device.FindWrong()).Append(Compare()).FirstOrDefault(text => text.Length > 0);
            if (wrong != null)
                Assert.Fail($"seed {seed}, step {step}: {wrong}\nbefore: {story}");
        }
    }

    private void TakeUp()
    {
        held.IsInHand = false;
        // The draw may hit the same device again. One that is put down stays on and keeps running
        // in Pass.
        held = devices[random.Next(devices.Count)];
        held.IsInHand = true;
        story.Add("takes up another");
        if (!held.IsOn)
            held.Start(now, random.Next());
    }

    private void DoSomething()
    {
        // A fresh device is not played until Compare has cleared IsFresh, so that no new progress
        // mixes with what was brought from the title.
        bool isPlayed = held.IsPlayed = !held.IsFresh && held.IsSettled;
        if (isPlayed)
            held.CountPlay();
        // A case whose condition fails does nothing, and only time passes. Cases 10 and 12 draw
        // once more, so each comes about once in 42 steps.
        switch (random.Next(14))
        {
            case 0:
                story.Add("empty battery");
                held.Kill();
                break;
            case 1:
                story.Add("closes it");
                held.Quit();
                break;
            case 2:
                TakeUp();
                break;
            case 3:
                story.Add("bad connection");
                held.SetConnection(random.Next(2) == 0, random.Next(2) * random.NextDouble() * 5, random.Next(3));
                break;
            case 4 or 5:
                held.SetConnection(false);
                break;
            case 6 when isPlayed:
                // The count covers letters and orders together, so no number comes twice:
                // letter-0-, then order-1-. The closing dash matters because Compare searches by
                // text: letter-1- is not found within letter-12-.
                gifts.Add($"letter-{gifts.Count}-");
                held.SendLetter(gifts[^1]);
                break;
            case 7 or 8 when isPlayed:
                story.Add("opens a letter");
                held.OpenLetter();
                break;
            case 9 when isPlayed:
                gifts.Add($"order-{gifts.Count}-");
                story.Add($"pays for {gifts[^1]}");
                held.Pay(gifts[^1]);
                break;
            case 10 when random.Next(3) == 0:
                var night = TimeSpan.FromHours(random.NextDouble() * 40);
                story.Add("sleeps");
                now += night;
                devices.ForEach(device => device.Sleep(night));
                break;
            case 11 when isPlayed:
                held.ChooseLanguage();
                break;
            case 12 when random.Next(3) == 0:
                story.Add("sets the clock");
                held.TurnClock(TimeSpan.FromHours(random.Next(-40, 40)));
                break;
            case 13 when isPlayed:
                story.Add("links his account");
                held.LinkAccount();
                break;
        }
    }

    // Lets time pass on all devices at once.
    private void Pass(double seconds)
    {
        const double Together = 0.1;
        // Small slices let the devices run side by side. Time is rounded up to whole slices: 0.25
        // seconds become three of them.
        for (var left = seconds; left > 0; left -= Together)
        {
            now = now.AddSeconds(Together);
            // Copies matter only while a running device has yet to load, and they are noted before
            // the step in which it may read one.
            if (devices.Exists(device => device.IsOn && !device.HasLoaded))
                LookIntoCloud();
            devices.ForEach(device => device.Step(Together));
        }
    }

    private void LookIntoCloud()
    {
        foreach (var account in accounts)
        {
            Dictionary<string, string> copy = devices[0].DescribeCloud(account);
            if (copy.Count > 0 && !inCloud.Contains((account, copy)))
                inCloud.Add((account, copy));
        }
        // Drops the oldest copies of all accounts together: of 23 the first three go, and below 20
        // Max keeps the number at zero.
        inCloud.RemoveRange(0, Math.Max(0, inCloud.Count - Remembered));
    }

    // Finds what is missing in the save of a device on which the player has just arrived from the title.
    private string Compare()
    {
        if (!held.IsSettled)
            return "";
        string account = held.Account, choice = held.Choice;
        // The first meeting with an account only registers it, since none of its cloud copies were
        // noted before. IsFresh stays set, so the comparison follows in a later step.
        if (accounts.Add(account) || !held.IsFresh)
            return "";
        held.IsFresh = false;
        Dictionary<string, string> here = held.Brought;
        // The player's choice decides what must be there: cloud copies count unless he chose this
        // device, the stored save counts unless he chose the cloud, and without such a choice both
        // do.
        var saves = inCloud.Where(copy => copy.Account == account && choice != Device.Here).Select(copy => copy.Save).ToList();
        if (choice != Device.InCloud && ((Dictionary<string, Dictionary<string, string>>)held.Stored).TryGetValue(account, out var stored))
            saves.Add(stored);
        var rejected = devices.SelectMany(device => (List<Dictionary<string, string>>)device.Rejected).ToList();
        // A save is missed only if neither the present one nor any that was rejected on one of the
        // devices contains all of it.
        if (saves.Find(save => !rejected.Append(here).Any(other => SaveSummary.CountMissing(other, save) == 0)) is { } missed)
            return $"not all is there: {SaveSummary.Compare(missed, here)}";
        // An order that some device still lists as open may yet be delivered, so it is not counted
        // as paid.
        var paid = gifts.Where(gift => gift.StartsWith("order", StringComparison.Ordinal) && !devices.Exists(device => ((string)device.OpenOrders).Contains(gift, StringComparison.Ordinal)));
        var others = inCloud.Where(copy => copy.Account != account).Select(copy => copy.Save)
            .Concat(devices.SelectMany(device => ((Dictionary<string, Dictionary<string, string>>)device.Stored).Where(save => save.Key != account).Select(save => save.Value)));
        // A gift may also lie in a rejected save or in that of another account. It is lost only if
        // none of these holds it.
        if (((List<string>)held.FindOpened()).Concat(paid).FirstOrDefault(gift => !rejected.Concat(others).Append(here).Any(save => save[SaveSummary.Gifts].Contains(gift, StringComparison.Ordinal))) is { } lost)
            return $"{lost} is lost";
        // Unless the device reports a change, its save must equal one of the candidates exactly.
        // The message shows the difference from the last candidate only.
        return held.HasChanged || saves.Count == 0 || saves.Exists(save => SaveSummary.Compare(save, here).Length == 0) ? "" : $"something has changed: {SaveSummary.Compare(saves[^1], here)}";
    }
}
