using Engine.Storage;
using Game.Platform.Accounts;
using Game.Platform.Cloud;
using Game.Platform.Saves;
using Game.Play;
using Game.Play.Mail;
using Game.Services.Purchases;
using Game.Tests.Services;
using Zantor.Files;

namespace Game.Tests.Data;

/// <summary>
/// Two devices, each with an account of its own and two that they share. Letters and paid orders bring a medal each, while the
/// player changes accounts, connections break and the power goes. Whatever happens, an account has its own progress only, and each
/// medal lies in one save.
/// </summary>
[Category("Slow")]
public sealed class ManyAccountsTests
{
    private static readonly string?[] identities = [null, "first", "second"];
    private static readonly int starts = TestRun.IsLong ? 500 : 30;

    private readonly Dictionary<string, Till> tills = [];   // the store of each device
    private readonly List<string> users = [];
    private readonly List<string> gifts = [];   // the ids of all letters and orders
    private readonly HashSet<string> decided = [];   // gifts in one of two saves between which the player has chosen: they may be gone, or come again
    private readonly List<string> story = [];
    private TemporaryFolder folder = null!;
    private Random random = null!;
    private SavedPlayer player = null!;

    private int Mark => users.IndexOf(AuthService.UserId) + 1;

    [Test]
    public void Nothing_is_lost_comes_twice_or_reaches_another_account([Values(8, 17, 19)] int seed)
    {
        random = new Random(seed);
        folder = new TemporaryFolder();
        (tills["main"], tills["other"]) = (new Till(), new Till());
        story.Add($"seed {seed}");
        for (var start = 0; start < starts; start++)
            Play(random.Next(2) == 0 ? "main" : "other", new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc).AddMinutes(start * 7));
        folder.Dispose();
    }

    private void Play(string device, DateTime utcStart)
    {
        story.Add($"\n{device}:");
        var copy = (TemporaryFolder?)null;
        using (player = new SavedPlayer(folder.Path, device, utcStart: utcStart))
        {
            player.Game.Framework.Change<Home>();
            player.Game.Step(0.1);
            var shop = player.Game.Place(new InApp(tills[device]));
            player.Game.Run(shop.Initialize());
            shop.AddPurchaseConfirmedListener(_ =>
            {
                player.Items.AddItem(ItemIds.GoldMedal, 1);
                player.DataBase.SaveNow();
            });
            Login();
            for (var acts = random.Next(2, 8); acts > 0; acts--)
            {
                if (!DoSomething(tills[device], shop))
                    break;
            }
            if (random.Next(3) == 0)
            {
                story.Add("power cut");
                copy = PowerCut.Copy(folder.Path);
            }
            else
            {
                player.Game.RunUntil(player.Game.Runtime.Application.IsReadyToEnd);
            }
            player.Game.ForgetErrors();
        }
        if (copy != null)
        {
            folder.Dispose();
            folder = copy;
        }
    }

    // Lets the player do something at random. Returns false when the game has to end in the middle of it.
    private bool DoSomething(Till till, InApp shop)
    {
        switch (random.Next(8))
        {
            case 0:
                story.Add("plays");
                player.DataBase.GetRecord().SetRecord(RecordType.Walk, Mark);
                player.DataBase.SaveProgress();
                player.Game.Step(random.NextDouble() * 35);
                return true;
            case 1:
                SpoilConnection();
                return true;
            case 2:
                SendLetter();
                return true;
            case 3:
                gifts.Add($"order{gifts.Count}");
                story.Add($"pays for {gifts[^1]}");
                till.Orders.Add(new PurchaseOrder(gifts[^1], "com.ambergate.kova.cash1"));
                shop.Restore();
                player.Game.Step(random.NextDouble() * 3);
                return true;
            case 4:
                ChangeAccount();
                return true;
            default:
                return OpenLetter();
        }
    }

    private void SpoilConnection()
    {
        var connection = player.Cloud.Connection;
        (connection.IsCut, connection.DelaySec, connection.RefusalsLeft) = random.Next(5) switch
        {
            0 => (true, 0, 0),
            1 => (false, random.NextDouble() * 3, 0),
            2 => (false, 0, random.Next(3)),
            _ => (false, 0, 0),
        };
        story.Add($"connection {(connection.IsCut ? "cut" : $"{connection.DelaySec:0.0} s, refuses {connection.RefusalsLeft}")}");
    }

    private void SendLetter()
    {
        gifts.Add($"letter{gifts.Count}");
        story.Add($"gets {gifts[^1]}");
        using var cloud = OpenCloud();
        cloud.Write($"users/{AuthService.UserId}/mail/{gifts[^1]}", CloudValue.Write(new Dictionary<string, object?>
        {
            ["items"] = new Dictionary<string, object?>[] { new() { ["id"] = (long)ItemIds.GoldMedal, ["amount"] = 1L } },
            ["createdAt"] = player.Game.Runtime.Clock.UtcNow,
            ["state"] = "unclaimed",
        }));
    }

    private bool OpenLetter()
    {
        var letters = player.Game.Run(MailboxService.ListAsync(50)).Where(letter => gifts.Contains(letter.Id)).ToList();
        if (letters.Count == 0)
            return true;
        var letter = letters[random.Next(letters.Count)].Id;
        story.Add($"opens {letter}");
        var (connection, delay) = (player.Cloud.Connection, random.Next(2) * 2.0);
        (connection.IsCut, connection.DelaySec, connection.RefusalsLeft) = (false, delay, 0);
        var claim = MailboxService.ClaimAsync(player.Game.Framework.GetCurrentMode(), letter);
        player.Game.Step(random.NextDouble() * (delay + 0.2));
        player.DataBase.FlushCloudAsync().Forget();   // the save is uploaded in between, as when another device asks for the account
        player.Game.Step(random.NextDouble() * (delay + 0.2));
        if (random.Next(2) == 0)
            player.Game.RunUntil(() => claim.IsCompleted || player.DataBase.WaitForUpload().IsCompleted);
        SpoilConnection();
        if (random.Next(6) == 0)
            return false;
        if (random.Next(6) == 0)
            ChangeAccount();
        player.Game.Run(claim);
        Check();
        return true;
    }

    private void ChangeAccount()
    {
        (player.Cloud.Connection.IsCut, player.Cloud.Connection.DelaySec, player.Cloud.Connection.RefusalsLeft) = (false, 0, 0);
        var (identity, isByHand) = (identities[random.Next(identities.Length)], random.Next(2) == 0);
        story.Add($"goes over to {identity ?? "the device's account"}{(isByHand ? "" : " with the platform")}");
        if (isByHand)
            player.Game.Run(player.DataBase.PrepareAccountSwitchAsync());
        if (identity == null)
            player.Game.Run(player.Cloud.Accounts.SignInAnonymously());
        else
            player.Game.Run(player.Cloud.Accounts.SignIn(new AccountIdentity("google.com", identity)));
        if (!isByHand)
        {
            player.Game.Run(AuthService.EnsureSignedInAsync());
            player.DataBase.BackupLocalSave();
            player.DataBase.ResetCloudState();
        }
        if (random.Next(3) == 0)
            player.DataBase.SaveNow();   // the game also saves when the window loses the focus, which may happen before the title has appeared
        Login();
    }

    private void Login()
    {
        player.Login(refusals: random.Next(4) == 0 ? 2 : 0);
        if (!users.Contains(AuthService.UserId))
            users.Add(AuthService.UserId);
        Check();
        player.CompareCopies(() =>
        {
            var keeps = random.Next(2) == 0;
            story.Add($"decides for the save {(keeps ? "here" : "in the cloud")}");
            var inCloud = ReadCloudSave(AuthService.UserId);
            decided.UnionWith(gifts.Where(gift => player.DataBase.HasClaimedMailId(gift) || Has(inCloud, gift)));
            if (keeps)
                player.DataBase.KeepLocalSave();
            else
                player.DataBase.AdoptCloudSave();
        });
        player.Game.Step(0.5);
    }

    private void Check()
    {
        Assert.That(player.Progress, Is.Zero.Or.EqualTo(Mark), $"whose progress is this? {Tell()}");
        Assert.That(player.Items.GetAmount(ItemIds.GoldMedal), Is.EqualTo(gifts.Count(player.DataBase.HasClaimedMailId)), Tell());
        using var cloud = OpenCloud();
        var saves = users.Select(ReadCloudSave).ToList();
        var open = users.SelectMany(user => cloud.List($"users/{user}/mail"))
            .Where(letter => CloudValue.Read(letter.Body)["state"] is not "claimed").Select(letter => letter.Path.Split('/')[^1])
            .Concat(tills.Values.SelectMany(till => till.Orders).Select(order => order.Id)).ToHashSet();
        foreach (var gift in gifts.Except(decided))
        {
            var places = saves.Count(save => Has(save, gift));
            Assert.That(places, open.Contains(gift) ? Is.AtMost(1) : Is.EqualTo(1), $"{gift} lies in {places} saves: {Tell()}");
        }
    }

    private string ReadCloudSave(string user)
    {
        using var cloud = OpenCloud();
        return cloud.Read(FirestoreCloudSave.CurrentDocument(user)) is { } body ? GZip.DecompressString((byte[])CloudValue.Read(body)["payload"]!) : "";
    }

    private static bool Has(string save, string gift) => save.Contains($"\"{gift}\"", StringComparison.Ordinal);

    private DocumentStore OpenCloud() => new(Path.Combine(folder.Path, "cloud.db"), Assert.Fail);

    private string Tell() => $"{story[0]}, {string.Join(", ", story.TakeLast(40))}";

    private sealed class Home : PlayMode;
}
