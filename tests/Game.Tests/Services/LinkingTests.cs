using Engine.Storage;
using Game.Platform;
using Game.Platform.Accounts;
using Game.Platform.Cloud;
using Game.Platform.Saves;
using Game.Start.Title;
using Game.Tests.Play;
using Game.Tests.Start;
using Game.UI.Pages;
using Game.UI.Settings;
using Zantor.Files;

namespace Game.Tests.Services;

/// <summary>Tests the settings in which a player links his account, so that he can use it on other devices.</summary>
public sealed class LinkingTests : LobbyTest
{
    [Test]
    public void A_tester_links_his_account_and_goes_over_to_one_that_is_linked_already()
    {
        var own = AuthService.UserId;
        var other = SaveElsewhere("anna");
        var settings = OpenSettings();
        settings.accountLinkApple.btn.Click();
        Game.Step(0.1);
        Game.Runtime.PressInPanel("Close");
        Assert.That(settings.accountInfo.warnAnonymous.ActiveSelf, "he has changed his mind");

        settings.accountLinkGoogle.btn.Click();
        Game.Step(0.1);
        Game.Runtime.PressInPanel("anna");
        Game.Answer("Account_ConfirmSwitch", yes: false);
        Assert.That(AuthService.UserId, Is.EqualTo(own));
        Data.GetRecord().SetRecord(RecordType.Walk, 5);
        settings.accountLinkGoogle.btn.Click();
        Game.Step(0.1);
        Game.Runtime.PressInPanel("anna");
        Game.Answer("Account_ConfirmSwitch");
        Game.Step(0.1);
        Game.Runtime.PressInPanel("anna");
        Game.RunUntil(() => Game.Mode is TitleMode);
        Game.RunUntil(() => Game.Mode?.GetCurrentPage() is PageWorldMap);
        Assert.That((AuthService.UserId, Data.GetRecord().GetRecord(RecordType.Walk, 0)), Is.EqualTo((other, 77)));
        Assert.That(ReadCloud(own).record.Find(RecordType.Walk)?.record, Is.EqualTo(5), "what he has left is all there");

        settings = OpenSettings();
        Assert.That((settings.accountLinkGoogle.goLinked.ActiveSelf, settings.accountInfo.warnAnonymous.ActiveSelf), Is.EqualTo((true, false)));
    }

    [Test]
    public void Whoever_is_linked_hears_that_his_game_stays_with_its_account()
    {
        SaveElsewhere("anna");
        ((LocalAccounts)Game.Cloud.Accounts).ChooseIdentity = static provider => Task.FromResult<AccountIdentity?>(new AccountIdentity(provider, "anna"));
        var settings = OpenSettings();
        settings.accountLinkApple.btn.Click();
        Game.Step(0.1);
        settings.accountLinkGoogle.btn.Click();
        Game.Answer("Account_ConfirmSwitchLinked", yes: false);
    }

    [Test]
    public void Nobody_is_offered_a_link_that_does_not_exist()
    {
        ((LocalAccounts)Game.Cloud.Accounts).ChooseIdentity = null;
        var settings = OpenSettings();
        Assert.That(new[] { settings.accountLinkGoogle.Entity, settings.accountLinkApple.Entity, settings.accountInfo.warnAnonymous }.Any(part => part.ActiveSelf), Is.False);
    }

    private UserData ReadCloud(string account)
    {
        using var cloud = new DocumentStore(Path.Combine(Folder, "cloud.db"), Assert.Fail);
        return SaveText.Read(GZip.DecompressString((byte[])CloudValue.Read(cloud.Read(FirestoreCloudSave.CurrentDocument(account))!)["payload"]!));
    }

    private UIPopupSetting OpenSettings()
    {
        var settings = Game.Views.FindPopup<UIPopupSetting>()!;
        settings.Open();
        Game.Step(0.5);
        return settings;
    }

    // Lets another player of this machine link his account with this identity.
    private string SaveElsewhere(string identity)
    {
        using var device = CloudServices.Current = CloudServices.OpenLocal(new DataFolder(Folder, "other", "other"));
        Game.Runtime.Run(AuthService.EnsureSignedInAsync());
        Game.Runtime.Run(device.Accounts.Link(new AccountIdentity(AuthService.GetProviderId(ManualProvider.Google), identity)));
        var save = LaunchedGame.ReadSave();
        save["dungeon"] = null;
        save["record"]!["records"]![0]!["recordType"] = (int)RecordType.Walk;
        save["record"]!["records"]![0]!["record"] = 77;
        Game.Runtime.Run(new FirestoreCloudSave(device).SaveAsync(save.ToJsonString(), 1));
        CloudServices.Current = Game.Cloud;
        return device.Account.UserId;
    }
}
