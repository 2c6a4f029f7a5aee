using Game.Platform.Accounts;
using Game.Tests.Data;

namespace Game.Tests.Platform;

public sealed class AccountLinkTests : NewPlayerTests
{
    private LocalAccounts Accounts => (LocalAccounts)Player.Cloud.Accounts;

    [Test]
    public void The_platforms_player_finds_his_account_again()
    {
        Assert.That(Run(AuthService.LinkPlatformAsync()), Is.EqualTo(LinkResult.NotLinked), "nobody is signed in at the platform");
        Assert.That(AuthService.PlatformLinkDone);
        Player.Cloud.Games = Player.Games;
        var first = AuthService.UserId;
        Assert.That((Run(AuthService.LinkPlatformAsync()), AuthService.UserId, AuthService.IsAnonymous), Is.EqualTo((LinkResult.Linked, first, false)));
        Assert.That(Run(AuthService.LinkPlatformAsync()), Is.EqualTo(LinkResult.AlreadyLinked));

        Player.Games.PlayerId = "guest";
        Assert.That((Run(AuthService.LinkPlatformAsync()), AuthService.UserId == first), Is.EqualTo((LinkResult.SwitchedToExisting, false)));
        Player.SwitchTo(null);   // the device's anonymous account is the first one
        Player.Games.PlayerId = "player";
        Assert.That((Run(AuthService.LinkPlatformAsync()), AuthService.UserId), Is.EqualTo((LinkResult.AlreadyLinked, first)));
    }

    [TestCase(null, false, ProviderLinkResult.Canceled)]
    [TestCase("new", false, ProviderLinkResult.Linked)]
    [TestCase("taken", false, ProviderLinkResult.ConflictAnonymous)]
    [TestCase("taken", true, ProviderLinkResult.ConflictBlocked)]
    public void A_link_tells_why_it_did_not_come_about(string? identity, bool isBoundToPlatform, ProviderLinkResult expected)
    {
        Player.SwitchTo("taken");
        Player.SwitchTo(null);
        if (isBoundToPlatform)
        {
            Player.Cloud.Games = Player.Games;
            Run(AuthService.LinkPlatformAsync());
        }
        Choose(identity);
        var before = AuthService.UserId;
        Assert.That(Run(AuthService.LinkProviderAsync(ManualProvider.Google)), Is.EqualTo(expected));
        Assert.That((AuthService.UserId, AuthService.IsProviderLinked(ManualProvider.Google)), Is.EqualTo((before, expected == ProviderLinkResult.Linked)));
        if (expected == ProviderLinkResult.Linked)
            Assert.That(Run(AuthService.LinkProviderAsync(ManualProvider.Google)), Is.EqualTo(ProviderLinkResult.AlreadyLinked));
    }

    [TestCase("ok\n0\nme", ProviderLinkResult.Linked)]
    [TestCase("canceled", ProviderLinkResult.Canceled)]
    [TestCase("conflict\n17\n\nowned", ProviderLinkResult.ConflictAnonymous)]
    [TestCase("already", ProviderLinkResult.AlreadyLinked)]
    [TestCase("odd\nnumber", ProviderLinkResult.Failed)]
    [TestCase(null, ProviderLinkResult.Failed, Description = "it never answers")]
    public void A_platform_with_a_sign_in_of_its_own_answers_in_its_own_time(string? answer, ProviderLinkResult expected)
    {
        var before = AuthService.UserId;
        Assert.That(Run(AppleSignInBridge.AuthenticateAsync(AppleAuthMode.Link, 9)), Is.EqualTo(AppleSignInBridge.Result.Fail("unavailable")));
        AppleSignInBridge.Native = (mode, hash) => Answer(hash).Forget();
        try
        {
            Assert.That(Run(AuthService.LinkProviderAsync(ManualProvider.Apple)), Is.EqualTo(expected));
            Assert.That(Run(AuthService.SwitchToProviderAsync(ManualProvider.Apple)), Is.Empty, "it is this account already, or none");
            Assert.That(AuthService.UserId, Is.EqualTo(before));
        }
        finally
        {
            AppleSignInBridge.Native = null;
        }

        async Task Answer(string hash)
        {
            Assert.That(hash, Does.Match("^[0-9a-f]{64}$"));
            await Wait.RealSeconds(1);
            if (answer?.StartsWith("ok", StringComparison.Ordinal) == true && !AuthService.IsProviderLinked(ManualProvider.Apple))
                await Accounts.Link(new AccountIdentity("apple.com", "me"));
            if (answer != null)
                Game.Runtime.Scenes.FindByName(nameof(AppleSignInBridge))!.Send(nameof(AppleSignInBridge.OnAppleAuthResult), answer);
        }
    }

    [Test]
    public void Going_over_to_another_account_takes_nothing_along_and_leaves_nothing_behind()
    {
        Player.Play(1);
        Player.SwitchTo("other");
        Player.Play(2);
        Player.SwitchTo(null);
        Player.Play(3);
        Save.GetRecord().SetRecord(RecordType.Walk, 4);   // a change that was not saved yet
        Save.GetRecord().SetRecord(RecordType.CombatRate, 100);
        Save.Reward();   // the player is no newcomer any more
        Choose("other");
        Game.Run(Save.PrepareAccountSwitchAsync());
        Game.Step(1);
        Assert.That(Player.ReadBackup(), Is.EqualTo(4));
        Assert.That(Run(AuthService.SwitchToProviderAsync(ManualProvider.Google)), Is.EqualTo(AuthService.UserId).And.Not.Empty);
        Save.SaveNow();   // the game also saves when the window loses the focus, which may happen before the title has appeared
        Player.Login();
        Assert.That(Player.Progress, Is.EqualTo(2));
        Assert.That(Run(AuthService.SwitchToProviderAsync(ManualProvider.Google)), Is.Empty, "it is this account already");
        Player.SwitchTo(null);
        Assert.That(Player.Progress, Is.EqualTo(4));
    }

    [Test]
    public void The_platforms_player_goes_on_with_his_own_save_when_he_comes_back_to_the_title()
    {
        Game.Run(Player.Cloud.Accounts.SignIn(new AccountIdentity("playgames.google.com", "guest")));
        Player.Login();
        Player.Play(2);
        Player.SwitchTo(null);
        Player.Play(3);
        Save.ResetCloudState();
        Player.Login();   // logs in to the same account
        Player.Cloud.Games = Player.Games;
        Player.Games.PlayerId = "guest";
        Assert.That(Run(AuthService.LinkPlatformAsync()), Is.EqualTo(LinkResult.SwitchedToExisting));
        Save.BackupLocalSave();
        Save.ResetCloudState();
        Player.Login();
        Assert.That(Player.Progress, Is.EqualTo(2));
        Player.SwitchTo(null);
        Assert.That(Player.Progress, Is.EqualTo(3));
    }

    [Test]
    public void The_profile_names_the_account_and_how_far_its_player_is()
    {
        Save.GetRecord().SetRecord(RecordType.TopDungeon, 7);
        Game.Step(16);   // the login waits for the platform first
        Assert.That((Read("profile")["isAnonymous"], Read("profile").ContainsKey("platformIds")), Is.EqualTo((true, false)));
        Assert.That((Read("summary")["topDungeon"], Read("summary")["version"]), Is.EqualTo((7L, 94L)));

        Choose("me");
        Run(AuthService.LinkProviderAsync(ManualProvider.Google));
        Assert.That(Run(UserProfileService.TouchAsync(null)));
        Assert.That(Read("profile")["platformIds"], Is.EqualTo(new Dictionary<string, object?> { ["google"] = "me" }));
        Assert.That(Read("summary")["topDungeon"], Is.EqualTo(7L), "without a summary the last one stays");

        Dictionary<string, object?> Read(string field) =>
            (Dictionary<string, object?>)Run(Player.Cloud.Documents.GetFromServer($"users/{AuthService.UserId}")).Fields![field]!;
    }

    private void Choose(string? identity) =>
        Accounts.ChooseIdentity = provider => Task.FromResult(identity == null ? null : new AccountIdentity(provider, identity));

    private T Run<T>(Task<T> task) => Game.Run(task);
}
