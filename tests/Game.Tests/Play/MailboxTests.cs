using Engine.Storage;
using Engine.UI;
using Game.Platform.Accounts;
using Game.Platform.Cloud;
using Game.Platform.Mail;
using Game.Play.Mail;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Mail;
using Game.UI.Widgets;

namespace Game.Tests.Play;

public sealed class MailboxTests : LobbyTest
{
    private static readonly Dictionary<string, object?>[] gems = [new() { ["id"] = (long)ItemIds.Cash, ["amount"] = 30L }];

    private UIPopupMailbox Box => Game.Views.FindPopup<UIPopupMailbox>()!;

    private List<UIMailEntry> Rows => [.. Box.contentRoot.Entity.GetAllInChildren<UIMailEntry>()];

    private string Count => Game.Runtime.Scenes.Find<UIMailboxBadge>()!.textCount!.Content;

    private int Gems => Items.GetAmount(ItemIds.Cash);

    [Test]
    public void Letters_bring_their_items_and_go()
    {
        Send("old", minutes: -1, ("expireAt", Game.Runtime.Clock.UtcNow.AddMinutes(-1)));
        Send("news", minutes: 1, ("items", null), ("title", "News"));
        Game.RunUntil(() => Count == "2");   // the greeting of the makers and the news
        Open();
        Assert.That(Rows.Select(row => row.textClaimLabel!.Content), Is.EqualTo(new[] { RowText.GetText("MailEntryOk"), RowText.GetText("MailEntryClaim") }));

        Rows[1].buttonClaim!.Click();
        Game.RunUntil(() => Rows.Count == 1);
        Assert.That(Gems, Is.GreaterThan(0));
        Box.buttonClaimAll!.Click();
        Game.RunUntil(() => Box.textEmpty!.ActiveSelf);
        Assert.That(Game.Runtime.Scenes.Find<UIMailboxBadge>()!.badgeRoot!.ActiveSelf, Is.False);
        Assert.That(Game.Runtime.Run(MailboxService.SyncGlobalAsync()), Is.Zero, "nobody is greeted twice");
    }

    [Test]
    public void However_much_a_letter_brings_its_words_can_be_read([Values(3, 12, 30)] int count)
    {
        Send("much", minutes: 1, ("items", Enumerable.Range(0, count).Select(i => new Dictionary<string, object?> { ["id"] = (long)ItemIds.Cash + i, ["amount"] = 1L }).ToArray()));
        Open();
        Game.Step(1);
        var icons = Rows[0].Entity.GetAllInChildren<UIItem>().Where(icon => icon.Entity.ActiveInHierarchy).Select(icon => icon.Entity.Get<Element>()!.ScreenBox).ToList();
        Assert.That(icons, Has.Count.EqualTo(Math.Min(count, 12)));
        Assert.That(icons.Min(icon => icon.X), Is.GreaterThan(Rows[0].textTitle!.Entity.Get<Element>()!.ScreenBox.Right));
    }

    [Test]
    public void Energy_and_experience_do_not_end_up_in_the_bag()
    {
        const int Experience = 1_000_000;
        ((TableStore)Data.Tables).Append([new RowItem { Id = Experience, ItemType = ItemType.Exp }]);
        var (energy, level) = (Data.GetLobby().GetActionPointData().GetActionPoint(), Items.GetLevel(Data.SelectedHero));
        Open();
        Send("drinks", minutes: 1, ("items", new Dictionary<string, object?>[]
        {
            new() { ["id"] = (long)ItemIds.ActionPoint, ["amount"] = 7L },
            new() { ["id"] = (long)Experience, ["amount"] = 2L },
        }));
        Game.Runtime.Run(MailboxService.ClaimAsync(Box, "drinks"));
        Assert.That((Data.GetLobby().GetActionPointData().GetActionPoint(), Items.GetLevel(Data.SelectedHero)), Is.EqualTo((energy + 7, level + 2)));
        Assert.That((Items.FindItem(ItemIds.ActionPoint).IsValid(), Items.FindItem(Experience).IsValid()), Is.EqualTo((false, false)));
    }

    [Test]
    public void What_breaks_off_is_neither_lost_nor_given_twice()
    {
        Open();
        Send("gift", minutes: 1, ("items", gems));
        Box.buttonRefresh!.Click();
        Game.RunUntil(() => Rows.Count == 2);

        // The letter is opened, but the save cannot be uploaded.
        Game.Cloud.Connection.DelaySec = 0.5;
        var claim = MailboxService.ClaimAsync(Box, "gift");
        Game.RunUntil(() => Gems == 30);
        (Game.Cloud.Connection.DelaySec, Game.Cloud.Connection.IsCut) = (0, true);
        Assert.That(Game.Runtime.Run(claim), Is.False);
        Rows[0].buttonClaim!.Click();
        Game.RunUntil(() => Box.textStatus!.Content == RowText.GetText("MailboxNotClaim"));
        Assert.That(Game.Views.FindObject<UIBlocking>()!.Entity.ActiveSelf, Is.False, "the player has the screen back");

        (Game.Cloud.Connection.DelaySec, Game.Cloud.Connection.IsCut) = (30, false);
        Rows[0].buttonClaim!.Click();
        Game.RunUntil(() => !Game.Views.FindObject<UIBlocking>()!.Entity.ActiveSelf);   // the server takes so long that the game gives up
        Game.Cloud.Connection.DelaySec = 0;
        Game.Step(30);
        Rows[0].buttonClaim!.Click();
        Game.RunUntil(() => Rows.Count == 1);
        Assert.That(Gems, Is.EqualTo(30));
    }

    [Test]
    public void A_letter_may_open_when_the_player_is_on_his_way_to_another_save()
    {
        Open();
        Game.Cloud.Connection.DelaySec = 1;
        Box.buttonClaimAll!.Click();
        Game.Framework.GotoTitle();
        Game.Step(10);
        Assert.That(Game.Errors, Is.Empty);
    }

    [Test]
    public void An_upload_from_before_a_letter_was_opened_does_not_confirm_it()
    {
        Open();
        Send("gift", minutes: 1, ("items", gems));
        var connection = Game.Cloud.Connection;
        connection.DelaySec = 2;
        var claim = MailboxService.ClaimAsync(Box, "gift");
        Game.Step(1);
        var older = DataBase.Current.FlushCloudAsync();
        Game.RunUntil(() => Gems == 30);
        Assert.That(older.IsCompleted, Is.False);
        Game.RunUntil(() => older.IsCompleted);
        connection.RefusalsLeft = 1;   // the server refuses the save that has the items
        Assert.That(Game.Runtime.Run(claim), Is.False);

        connection.DelaySec = 0;
        Assert.That((Game.Runtime.Run(MailboxService.ClaimAsync(Box, "gift")), Gems), Is.EqualTo((true, 30)));
    }

    [Test]
    public void A_letter_is_not_opened_for_whoever_has_signed_in_meanwhile()
    {
        Open();
        Send("gift", minutes: 1, ("items", gems));
        Game.Cloud.Connection.DelaySec = 1;
        var claim = MailboxService.ClaimAsync(Box, "gift");
        AuthService.RememberUser(new AccountUser("another", IsAnonymous: true, []));
        Assert.That((Game.Runtime.Run(claim), Gems), Is.EqualTo((false, 0)));
    }

    [Test]
    public void Who_came_without_a_connection_gets_the_letters_to_everybody_later()
    {
        Game.RunUntil(() => Count == "1");
        Game.Cloud.Mailbox.SyncedUserId = "";   // as if the letters to everybody had not been fetched yet
        Game.Cloud.Connection.IsCut = true;
        Game.Runtime.Run(MailboxService.SyncGlobalOnceAsync());
        Game.Cloud.Connection.IsCut = false;
        Write("globalMail/news", ("createdAt", Game.Runtime.Clock.UtcNow));
        Game.Runtime.Run(MailboxService.SyncGlobalOnceAsync());
        Assert.That(Count, Is.EqualTo("2"));

        Write("globalMail/more", ("createdAt", Game.Runtime.Clock.UtcNow));
        Game.Runtime.Run(MailboxService.SyncGlobalOnceAsync());
        Assert.That(Game.Runtime.Run(MailboxService.CountAsync()), Is.EqualTo(2), "once is enough");
    }

    [Test]
    public void Whose_letters_cannot_be_fetched_is_not_told_that_there_are_none()
    {
        Game.Cloud.Connection.RefusalsLeft = 9;
        Box.Open();
        Game.Step(1);
        Assert.That((Box.textStatus!.Content, Box.textEmpty!.ActiveSelf, Box.buttonClaimAll!.Entity.ActiveSelf), Is.EqualTo((RowText.GetText("MailboxNotLoad"), false, false)));
        Game.Cloud.Connection.RefusalsLeft = 0;
        Box.buttonRefresh!.Click();
        Game.RunUntil(() => Rows.Count == 1);
        Game.Cloud.Connection.RefusalsLeft = 9;
        Box.buttonRefresh!.Click();
        Game.Step(1);
        Assert.That(Rows, Has.Count.EqualTo(1), "what he has seen stays");
    }

    [Test]
    public void A_slip_of_the_makers_pen_stops_nobodys_game()
    {
        const int Helmet = 5101, Hero = 2;
        Send("much", minutes: 1, ("items", new[] { Helmet, Hero }.Select(id => new Dictionary<string, object?> { ["id"] = (long)id, ["amount"] = 2_000_000_000L }).ToArray()));
        Assert.That(Game.Runtime.Run(MailboxService.ClaimAsync(Box, "much")));
        Assert.That((Items.GetEquipmentItems().Count(), Items.HasHero(Hero)), Is.EqualTo((1000, true)));
        Assert.That(Items.GetAmount(ItemIds.SilverMedal), Is.GreaterThan(1_000_000));
    }

    [Test]
    public void A_letter_that_never_ends_holds_nobody_up()
    {
        const int Unknown = 900_000_000;
        var things = Enumerable.Repeat(ItemIds.Cash, 3000).Concat(Enumerable.Range(Unknown, 3000));
        Send("endless", minutes: 1, ("body", string.Concat(Enumerable.Repeat("<b>And</b> then ", 10_000))),
            ("items", things.Select(id => new Dictionary<string, object?> { ["id"] = (long)id, ["amount"] = 1L }).ToArray()));
        Open();
        Assert.That(Rows[0].textBody!.LetterCount, Is.LessThan(2000));
        Rows[0].buttonClaim!.Click();
        Game.RunUntil(() => Gems > 0);
        var kinds = Enumerable.Range(Unknown, 3000).Count(id => Items.FindItem(id).IsValid());
        var icons = Game.Views.FindObject<UIAcquireItem>()!.Entity.GetAllInChildren<UIIcon>().Count();
        Assert.That((Gems, kinds, icons), Is.EqualTo((3000, 999, 1029)));
    }

    [Test]
    public void A_letter_without_a_proper_date_hides_no_other()
    {
        Write($"users/{AuthService.UserId}/mail/odd", ("createdAt", "today"), ("state", "unclaimed"));
        Box.Open();
        Game.RunUntil(() => Rows.Count == 2);
    }

    [Test]
    public void Who_could_not_open_all_letters_is_told_so()
    {
        Open();
        Game.Cloud.Connection.IsCut = true;
        Box.buttonClaimAll!.Click();
        Game.Step(3);
        Assert.That((Rows.Count, Box.textStatus!.Content), Is.EqualTo((1, RowText.GetText("MailboxClaimed2", "0"))));
    }

    [Test]
    public void A_server_that_no_longer_answers_is_not_asked_for_every_letter()
    {
        foreach (var id in new[] { "one", "two", "three" })
            Write($"globalMail/{id}", ("createdAt", Game.Runtime.Clock.UtcNow));
        var start = Game.Runtime.Clock.RealTime;
        Game.Cloud.Connection.DelaySec = 1;
        var sync = MailboxService.SyncGlobalAsync();
        Game.Step(0.5);
        Game.Cloud.Connection.DelaySec = 60;   // the server gets slow when it has already sent the list
        Assert.That(Game.Runtime.Run(sync), Is.Zero);
        Assert.That(Game.Runtime.Clock.RealTime - start, Is.LessThan(30));
    }

    [TestCase("plain", "plain")]
    [TestCase("{no map}", "{no map}")]
    [TestCase("""{"US":"Hello","KR":""}""", "Hello")]
    [TestCase("""{"US":"Well done \ud83d"}""", """Well done \ud83d""", Description = "cut in the middle of a sign")]
    [TestCase("""{"version":2,"us":"Hello","kr":"안녕"}""", "안녕")]
    public void A_letter_speaks_the_players_language(string text, string expected)
    {
        RowText.SetLanguage(Language.KR);
        Assert.That(MailText.LocalizeMailText(text), Is.EqualTo(expected));
    }

    [Test]
    public void A_letter_tells_how_long_it_stays()
    {
        foreach (var (minutes, key, number) in new[] { (26 * 60, "MailEntryExpireDay", 1), (359, "MailEntryExpireHour", 5), (59, "MailEntryExpireMinute", 59), (0, "MailEntryExpire", 0) })
        {
            var letter = new MailEntry("id", "", "", "", "unclaimed", [], Game.Runtime.Clock.UtcNow.AddMinutes(minutes));
            Assert.That(MailText.FormatExpire(letter), Is.EqualTo(RowText.GetText(key, $"{number}")));
        }
    }

    private void Open()
    {
        Box.Open();
        Game.RunUntil(() => Rows.Count > 0);
    }

    private void Send(string id, int minutes, params (string Name, object? Value)[] fields)
    {
        Write($"users/{AuthService.UserId}/mail/{id}", [.. fields, ("createdAt", Game.Runtime.Clock.UtcNow.AddMinutes(minutes)), ("state", "unclaimed")]);
        MailboxService.RaiseCountChanged();
    }

    private void Write(string path, params (string Name, object? Value)[] fields)
    {
        using var cloud = new DocumentStore(Path.Combine(Folder, "cloud.db"), Assert.Fail);
        cloud.Write(path, CloudValue.Write(fields.ToDictionary(field => field.Name, field => field.Value)));
    }
}
