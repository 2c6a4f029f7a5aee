/*
 * Builds one well-filled save and then damages copies of it many times, with a seed for each
 * attempt. Play creates the shared folder once, and both tests work on a fresh copy of it, so
 * damage never adds up. Damage changes the raw bytes of a file, while Change puts odd values into
 * the save's JSON. Start then goes through a whole session, from the login to a new save, and
 * returns the progress that is left. A failure message names the seed and the change, which is
 * enough to repeat it.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Game.Tests.Data;

/// <summary>
/// Damages one of the player's files again and again, as disks, power cuts and tinkerers do. He can always play on with all he had: from
/// the damaged file itself or, once he has agreed, from the other copy of his save.
/// </summary>
[Category("Slow")]
public sealed class DamagedFileTests
{
    /// <summary>
    /// The progress that must come back. A new game starts at 0, so lost progress cannot be
    /// mistaken for it.
    /// </summary>
    private const int Walked = 777;

    private static TemporaryFolder played = null!;

    [OneTimeSetUp]
    public static void Play()
    {
        played = new TemporaryFolder();
        using var player = new SavedPlayer(played.Path);
        player.Login();
        player.CompareCopies();
        // Up to 200 kinds of items, a reward and a dungeon run give the damage more to hit than a
        // bare new save would.
        foreach (var row in player.DataBase.Tables.GetRows<RowItem>().Where(row => row.LobbyItem).Take(200).ToList())
            player.Items.AddItem(row.Id, 3);
        player.DataBase.Reward();
        player.DataBase.StartDungeonRun(2, player.DataBase.Tables.FindDungeon(2).StartStage);
        player.Play(Walked);
        player.Game.Step(40);
        // Both saves carry the same number, so a start that falls back from the later one to the
        // earlier still returns 777.
        player.Play(Walked);
    }

    [OneTimeTearDown]
    public static void Clean() => played.Dispose();

    [Test]
    public void Whichever_file_is_damaged_nobody_loses_anything([Values("profiles/main/settings.db", "cloud.db", "profiles/main/cloud-cache.db")] string file)
    {
        for (var seed = 0; seed < (TestRun.IsLong ? 3000 : 15); seed++)
        {
            using var folder = PowerCut.Copy(played.Path);
            // The seed fixes the kind and the place of the damage, so the same files and seed give
            // the same result.
            var how = Damage(Path.Combine(folder.Path, file), new Random(seed));
            Assert.That(Start(folder.Path), Is.EqualTo(Walked), $"seed {seed}: {how}");
        }
    }

    [Test]
    public void A_save_with_impossible_values_keeps_nobody_out()
    {
        for (var seed = 0; seed < (TestRun.IsLong ? 3000 : 20); seed++)
        {
            using var folder = PowerCut.Copy(played.Path);
            string how;
            using (var player = new SavedPlayer(folder.Path))
            {
                // The save is changed inside a session and after the login, because LocalSave is
                // given no folder. The session ends before Start opens the folder again.
                player.Login();
                var save = JsonNode.Parse(SaveText.Write(new LocalSave().Read()))!;
                how = Change(save, new Random(seed));
                new LocalSave().Write(save.ToJsonString());
            }
            // Only an exception counts as failure here. The progress is not compared, because the
            // random change may have hit that very number.
            Assert.That(() => Start(folder.Path), Throws.Nothing, $"seed {seed}: {how}");
        }
    }

    // Starts the game and plays a little. Returns the progress that the player still has.
    private static int Start(string folder)
    {
        using var player = new SavedPlayer(folder);
        player.Login();
        // A damaged save is replaced only when the game has reported it, as the player would agree
        // to it. After that the save has to be loaded, whatever was damaged.
        if (player.DataBase.IsSaveDamaged)
            player.Game.Run(player.DataBase.ReplaceDamagedSave());
        Assert.That(player.DataBase.IsLoaded, "there is no way in");
        // If the game asks which copy to keep, the answer is the local one.
        player.Game.Run(player.DataBase.CheckCloudData(player.DataBase.KeepLocalSave));
        player.DataBase.Reward();
        player.DataBase.RefreshOnLogin();
        player.DataBase.StartDungeonRun(1, player.DataBase.Tables.FindDungeon(1).StartStage);
        player.DataBase.SaveNow();
        player.Game.Step(0.5);
        player.Game.ForgetErrors();   // the game logs an error about the damaged file
        return player.Progress;
    }

    private static string Damage(string file, Random random)
    {
        const int Page = 4096;
        var bytes = File.ReadAllBytes(file);
        var place = random.Next(bytes.Length);
        // Integer division rounds down to the start of the page: place 10000 gives 10000 / 4096 =
        // 2 and so 8192.
        var page = place / Page * Page;
        var how = random.Next(7);
        switch (how)
        {
            case 0:
                bytes[place] ^= (byte)(1 << random.Next(8));
                break;
            case 1:
                for (var i = 0; i < 20; i++)
                    bytes[random.Next(bytes.Length)] = (byte)random.Next(256);
                break;
            case 2:
                bytes = bytes[..place];
                break;
            case 3:
                // The last page may be shorter than 4096 bytes, so the length is limited to what
                // is left.
                Array.Clear(bytes, page, Math.Min(Page, bytes.Length - page));   // as if this page had never reached the disk
                break;
            case 4:
                random.NextBytes(bytes.AsSpan(place, Math.Min(512, bytes.Length - place)));
                break;
            case 5:
                bytes = [.. bytes, .. new byte[random.Next(5000)]];
                break;
            case 6:
                // A whole page is copied over the chosen one. This relies on a file made of full
                // pages, since CopyTo throws if the target is shorter than the source. Source and
                // target can be the same page, which changes nothing.
                bytes.AsSpan(random.Next(bytes.Length / Page) * Page, Page).CopyTo(bytes.AsSpan(page));
                break;
        }
        File.WriteAllBytes(file, bytes);
        // The names are picked by the number of the case, so a new case needs its name at the same
        // position and a higher limit in the call that draws it.
        return $"{((string[])["one bit", "twenty bytes", "cut", "a page empty", "half a kilobyte", "longer", "a page twice"])[how]} at {place}";
    }

    private static string Change(JsonNode save, Random random)
    {
        // Each place is a parent and a key, a string in an object and a boxed int in an array. The
        // values themselves are not kept, because they are replaced through their parent.
        var places = new List<(JsonNode Parent, object Key)>();
        Collect(save);
        var changes = new List<string>();
        // The upper limit is exclusive, so one to three values are changed.
        for (var left = random.Next(1, 4); left > 0; left--)
        {
            var (parent, key) = places[random.Next(places.Count)];
            // The value is made anew for each change, since a JsonNode can have only one parent.
            // Draws 0 to 7 have their own arm and 8 takes the last.
            var value = (JsonNode?)(random.Next(9) switch
            {
                0 => null,
                1 => int.MaxValue,
                2 => int.MinValue,
                3 => long.MaxValue,
                4 => -1,
                5 => 0,
                6 => new JsonArray(),
                7 => new JsonObject(),
                _ => "../../x",
            });
            changes.Add($"{parent.GetPath()}.{key} = {value?.ToJsonString() ?? "null"}");
            if (key is string name)
                parent[name] = value;
            else if ((int)key < parent.AsArray().Count)
                parent[(int)key] = value;
        }
        return string.Join(", ", changes);

        void Collect(JsonNode? node)
        {
            // Plain values and nulls end the descent. They have already been noted as places by
            // their parent and can be replaced too; the root has no parent and is never replaced.
            if (node?.GetValueKind() is not (JsonValueKind.Object or JsonValueKind.Array))
                return;
            // Only the first three elements of an array are visited, which keeps long lists from
            // crowding out the other places. Nothing may be changed during this walk, because it
            // enumerates the live nodes.
            IEnumerable<(object Key, JsonNode? Member)> members = node is JsonObject map
                ? map.Select(member => ((object)member.Key, member.Value))
                : node.AsArray().Take(3).Select((member, i) => ((object)i, member));
            foreach (var (key, member) in members)
            {
                places.Add((node, key));
                Collect(member);
            }
        }
    }
}
