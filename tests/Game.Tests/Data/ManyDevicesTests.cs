namespace Game.Tests.Data;

/// <summary>
/// A player with three devices plays here and there, ends games in order or by a power cut, and now and then without a connection.
/// Each device counts its own play in the save. Whoever starts a game and is not asked must find all that this device and the cloud
/// had.
/// </summary>
[Category("Slow")]
public sealed class ManyDevicesTests
{
    private static readonly RecordType[] counters = [RecordType.Walk, RecordType.Jump, RecordType.Hit];
    private static readonly int starts = TestRun.IsLong ? 2000 : 40;

    [Test]
    public void No_device_ever_overwrites_another_unasked([Values(1, 2, 3)] int seed)
    {
        var random = new Random(seed);
        var folder = new TemporaryFolder();
        var known = new int[]?[counters.Length];   // the progress of each device when it was last played
        var inCloud = new int[counters.Length];
        var story = new Queue<string>();
        for (var start = 0; start < starts; start++)
        {
            var device = random.Next(counters.Length);
            var copy = (TemporaryFolder?)null;
            using (var player = new SavedPlayer(folder.Path, $"device{device}", utcStart: new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc).AddMinutes(start * 7)))
            {
                player.Login();
                Assert.That(player.DataBase.IsLoaded, Tell());
                if (!IsSettledUnasked(player, random))
                    (known, inCloud) = (new int[]?[counters.Length], new int[counters.Length]);   // the player has chosen between two saves, so the progress of the other one may be gone
                else
                    Assert.That(Count(player).Zip(known[device] ?? inCloud, inCloud).All(count => count.First >= Math.Max(count.Second, count.Third)), Tell());
                player.Cloud.Connection.IsCut = random.Next(6) == 0;
                for (var plays = random.Next(1, 5); plays > 0; plays--)
                {
                    player.DataBase.GetRecord().AddRecord(counters[device], 1);
                    if (random.Next(2) == 0)
                        player.DataBase.SaveNow();
                    else
                        player.DataBase.SaveProgress();
                    player.Game.Step(random.Next(4) == 0 ? 35 : random.NextDouble() * 2);
                    if (player.DataBase.IsInCloud)
                        inCloud = Count(player);
                }
                known[device] = Count(player);
                var isCut = random.Next(3) == 0;
                story.Enqueue($"{start}: device {device}{(player.Cloud.Connection.IsCut ? " offline" : "")}{(isCut ? " power cut" : "")} {string.Join('/', known[device]!)}");
                if (isCut)
                {
                    player.DataBase.SaveNow();
                    copy = PowerCut.Copy(folder.Path);
                }
                else
                {
                    player.Game.RunUntil(player.Game.Runtime.Application.IsReadyToEnd);
                }
            }
            if (copy != null)
            {
                folder.Dispose();
                folder = copy;
            }
        }
        folder.Dispose();

        string Tell() => $"seed {seed}; the cloud had {string.Join('/', inCloud)}; {string.Join(", ", story.TakeLast(6))}";
    }

    private static bool IsSettledUnasked(SavedPlayer player, Random random)
    {
        var isAsked = false;
        player.CompareCopies(() =>
        {
            isAsked = true;
            if (random.Next(2) == 0)
                player.DataBase.KeepLocalSave();
            else
                player.DataBase.AdoptCloudSave();
        });
        return !isAsked;
    }

    private static int[] Count(SavedPlayer player) => [.. counters.Select(counter => player.DataBase.GetRecord().GetRecord(counter, 0))];
}
