using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Text;
using Game.Platform;
using Game.Platform.Accounts;
using Game.Platform.Mail;
using Game.Platform.Pages;
using Game.Services.Purchases;
using Game.Tests.Play;
using Game.UI.Mail;
using Game.UI.Pages;
using Game.UI.Settings;
using Game.UI.Store;
using Game.UI.Store.Gems;
using Sdk.Support;

namespace Game.Tests.Services;

public sealed class SupportTests : LobbyTest
{
    [Test]
    public void The_settings_lead_to_the_makers_pages_and_to_the_players_gems()
    {
        var opened = new List<Uri>();
        Game.Runtime.Application.AddressOpened += address => opened.Add(new Uri(address));
        Lobby.AddItem(ItemIds.Cash, 70);
        Data.GetRecord().SetRecord(RecordType.PayedCash, 20);
        RowText.SetLanguage(Language.DE);
        var settings = Game.Views.FindPopup<UIPopupSetting>()!;
        settings.Open();
        settings.button_coupon.Click();
        settings.button_help.Click();
        settings.button_cash.Click();
        Assert.That(opened[0].Query, Is.EqualTo($"?uid={AuthService.UserId}&locale=de"));
        Assert.That(opened[1].Query, Does.Contain($"request_custom_fields_4={AuthService.UserId}&").And.EndWith($"={Game.Runtime.Application.Version}"));
        var gems = Game.Views.FindPopup<UIPopupPayedCash>()!;
        Assert.That((gems.IsOpen(), gems.payedCash.Content, gems.freeCash.Content), Is.EqualTo((true, "20", "50")));
    }

    [Test]
    public void The_form_gets_what_it_has_a_field_for_until_it_is_closed()
    {
        var opened = "";
        Game.Runtime.Application.AddressOpened += address => opened = address;
        HelpDeskLauncher.Close();
        HelpDeskLauncher.Open(HelpDeskRegion.Global, (DomType.MemberNumber, "12"), (DomType.EmailAddress, ""), (DomType.Title, "it's\nbroken"));
        Assert.That(opened, Does.Contain("request_subject=it%27s%0Abroken&").And.Not.Contain("email").And.Not.Contain("=12"));
        HelpDeskLauncher.Open(HelpDeskRegion.KR);
        Assert.That(opened, Does.Contain("request_subject=").And.Contain("request_custom_fields_13=12"));
        HelpDeskLauncher.Close();
        HelpDeskLauncher.Open(HelpDeskRegion.KR);
        Assert.That(opened, Does.Not.Contain("request_subject"));
    }

    [Test]
    public void A_form_inside_the_game_is_filled_in_and_no_other_page_hears_of_the_player()
    {
        HelpDeskLauncher.Close();
        var view = new WebView();
        WebViewHelpDeskLauncher.CreateWebView = () => view;
        try
        {
            HelpDeskLauncher.Open(HelpDeskRegion.Global, (DomType.MemberNumber, "12"), (DomType.EmailAddress, ""), (DomType.Title, "it's\nbroken"));
            Assert.That((view.IsShown, view.Address), Is.EqualTo((true, HelpDeskConfig.Instance.GetUrl(HelpDeskRegion.Global))));
            view.Finish();
            Assert.That(view.Scripts.Single(), Does.Contain(@"fill('request_subject', '', '제목|Subject', 'it\'s\nbroken');").And.Not.Contain("'12'").And.Not.Contain("email', "));
            view.Address = "https://elsewhere.example/";
            view.Finish();
            Assert.That(view.Scripts, Has.Count.EqualTo(1));

            view.Say("Action", "Close");
            Assert.That((view.IsShown, HelpDeskLauncher.Fields?.Get(DomType.MemberNumber)), Is.EqualTo((false, "12")), "what he has given stays for the next time");
            var timeouts = 0;
            WebViewHelpDeskLauncher.Instance!.OnLoadTimeout += () => timeouts++;
            HelpDeskLauncher.Open(HelpDeskRegion.KR);
            Game.Step(HelpDeskConfig.Instance.loadTimeoutSeconds + 1);
            view.Finish();
            Assert.That((timeouts, view.IsShown, view.Scripts[^1].Contains("'12'")), Is.EqualTo((1, true, true)), "late, but filled in");
        }
        finally
        {
            WebViewHelpDeskLauncher.CreateWebView = null;
        }
    }

    [Test]
    public void The_web_store_knows_who_comes_and_waits_for_the_sign_in()
    {
        var (opened, copied) = ("", "");
        Game.Runtime.Application.AddressOpened += address => opened = address;
        Game.Runtime.Application.TextCopied += text => copied = text;
        var account = CloudServices.Current.Account;
        (account.IsSignedIn, account.UserId) = (false, "a:b/c");
        Assert.That((WebStoreLauncher.Open(Lobby), opened, copied), Is.EqualTo((false, "", "")));
        account.IsSignedIn = true;
        Assert.That((WebStoreLauncher.Open(Lobby, "https://a.b/?id="), opened, copied), Is.EqualTo((true, "https://a.b/?id=a%3Ab%2Fc", "a:b/c")));
    }

    [Test]
    public void The_shop_speaks_of_the_web_store_where_there_is_one()
    {
        var button = Game.Views.FindPage<UIPageLobbyStore>()!.uiStoreIAP.webStore!;
        while (!Data.GetOperationRank().IsUnlocked(OperationRankUnlock.WebShop))
            Data.GetOperationRank().LevelUp();
        HousePages.Current = null;   // removes the help page that builds for testers have
        try
        {
            foreach (var address in new[] { "", "https://a.b/?id=" })
            {
                WebStoreConfig.Instance = new WebStoreConfig { webStoreUrl = address };
                Lobby.OpenStorePage();
                WaitFor<PageLobbyStore>(Game.Views.FindPage<UIPageLobbyStore>()!);
                Assert.That(button.Entity.ActiveInHierarchy, Is.EqualTo(address.Length > 0));
                Lobby.OpenWorldMapPage();
                Game.RunUntil(() => Lobby.GetCurrentPage() is PageWorldMap);
            }
        }
        finally
        {
            WebStoreConfig.Instance = new WebStoreConfig();
        }
    }

    [Test]
    public void Pages_of_this_machine_send_coupons_and_goods_to_the_mailbox_and_keep_letters()
    {
        var (opened, log) = ("", new List<string>());
        Game.Runtime.Application.AddressOpened += address => opened = address;
        Log.Written += Listen;
        var settings = Game.Views.FindPopup<UIPopupSetting>()!;
        settings.Open();
        settings.button_coupon.Click();
        Log.Written -= Listen;
        Assert.That(log, Has.Some.Contains("/coupon").And.None.Contains(new Uri(opened).Segments[1]), "whoever has the log must not speak for the player");
        Assert.That(Visit(), Does.Contain(AuthService.UserId).And.Contain("SLIMEPOST").And.Not.Contain("[["));
        Assert.That(new[] { "slimepost ", "SLIMEPOST", "../x" }.Select(code => Visit(("code", code)).Contains(RowText.GetText("Page_Sent"))), Is.EqualTo(new[] { true, false, false }));
        Game.Runtime.Application.SetFocus(false);
        Game.Runtime.Application.SetFocus(true);
        Game.RunUntil(() => Game.Runtime.Scenes.Find<UIMailboxBadge>()!.textCount!.Content == "2");   // one letter is the greeting that every new player gets

        const string Product = "com.ambergate.kova.cash2";
        Assert.That(WebStoreLauncher.Open(Lobby), Is.EqualTo(Game.Runtime.Options.IsForTesters));
        Assert.That(Visit(), Does.Contain(Product));
        Visit(("pid", Product));
        var letters = Game.Runtime.Run(MailboxClient.ListAsync(10));
        Assert.That(letters.SelectMany(letter => letter.Items).Select(item => (item.Id, item.Amount)), Is.SupersetOf(new[] { (ItemIds.Cash, 20), (ItemIds.Cash, 550) }));

        settings.button_help.Click();
        Assert.That(Visit(("request_subject", "<b>Help</b>"), ("request_description", new string('도', 5000))), Does.Contain(WebUtility.HtmlEncode(RowText.GetText("Page_Kept"))));
        foreach (var (button, text) in new[] { (settings.button_terms, "Page_TermsPlay"), (settings.button_privacy, "Page_PrivacyKept") })
        {
            button.Click();
            Assert.That(Visit(), Does.Contain(WebUtility.HtmlEncode(RowText.GetText(text))).And.Not.Contain("[[").And.Not.Contain("???"));
            Visit(("pid", Product), ("code", "SLIMEPOST"));
        }
        Assert.That(Game.Runtime.Run(MailboxClient.ListAsync(10)), Has.Count.EqualTo(letters.Count), "these pages have no form");
        opened = opened.Replace("/privacy", "/frame");
        Assert.That(() => Visit(), Throws.InstanceOf<HttpRequestException>());

        void Listen(LogEntry entry) => log.Add(entry.Message);

        string Visit(params (string Name, string Value)[] form)
        {
            using var browser = new HttpClient();
            return Game.Runtime.Run(form.Length == 0 ? browser.GetStringAsync(opened) : Post(browser, form));
        }

        async Task<string> Post(HttpClient browser, (string Name, string Value)[] form) =>
            await (await browser.PostAsync(opened, new FormUrlEncodedContent(form.Select(field => KeyValuePair.Create(field.Name, field.Value))))).Content.ReadAsStringAsync();
    }

    [TestCase(65534u, "404")]
    [TestCase(0u, "200")]
    [Platform("Linux")]
    public void Pages_of_this_machine_are_for_the_user_who_plays(uint visitor, string expected)
    {
        using var socket = Ask(visitor, "GET", "");
        Game.RunUntil(() => socket.Available > 0);
        var answer = new byte[12];
        socket.Receive(answer);
        Assert.That(Encoding.ASCII.GetString(answer), Is.EqualTo($"HTTP/1.1 {expected}"));
    }

    [Test]
    [Platform("Linux")]
    public void A_form_of_another_user_who_does_not_wait_for_the_answer_counts_for_nothing()
    {
        for (var tries = 0; tries < 5; tries++)
        {
            var given = Ask(65534, "POST", "code=SLIMEPOST");
            given.Poll(TimeSpan.FromMilliseconds(50), SelectMode.SelectRead);   // until the form has arrived; the game answers it in the next frame
            given.LingerState = new LingerOption(enable: true, seconds: 0);
            given.Dispose();
        }
        using var own = Ask(0, "POST", "code=SLIMEPOST");
        Game.RunUntil(() => own.Available > 0);
        var answer = new byte[own.Available];
        own.Receive(answer);
        Assert.That(Encoding.UTF8.GetString(answer), Does.Contain(RowText.GetText("Page_Sent")), "the coupon can still be redeemed");
    }

    [TestCase("https://a.b/", "https://a.b/?uid=x%26y%3D1")]
    [TestCase("https://a.b/?uid=old&id=1#part", "https://a.b/?id=1&uid=x%26y%3D1#part")]
    [TestCase("https://a.b/?%75id=old&&UID=other&flag", "https://a.b/?UID=other&flag&uid=x%26y%3D1")]
    public void A_parameter_takes_the_place_of_its_like(string link, string expected) =>
        Assert.That(UICouponLink.SetQueryParameter(link, "uid", "x&y=1"), Is.EqualTo(expected));

    // Sends a form to the coupon page as another user of the machine.
    private static Socket Ask(uint visitor, string method, string form)
    {
        Assume.That(Environment.IsPrivilegedProcess, "Only the administrator can act for another user");
        var page = new Uri(HousePages.Find("", LocalCounter.Coupon));
        var user = ActAs(visitor);
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);   // the socket belongs to the other user
        _ = ActAs(user);
        socket.Connect(page.Host, page.Port);
        socket.Send(Encoding.ASCII.GetBytes($"{method} {page.AbsolutePath} HTTP/1.1\r\nHost: {page.Authority}\r\nContent-Length: {form.Length}\r\n\r\n{form}"));
        return socket;
    }

    [DllImport("libc", EntryPoint = "setfsuid")]
    private static extern uint ActAs(uint user);

    private sealed class WebView : IWebView
    {
        public event Action? PageCommitted
        {
            add { }
            remove { }
        }

        public event Action? PageFinished;

        public event Action<int, string>? PageFailed
        {
            add { }
            remove { }
        }

        public event Action? CloseRequested
        {
            add { }
            remove { }
        }

        public event Action<string, IReadOnlyDictionary<string, string>>? MessageReceived;

        public string Address { get; set; } = "";

        public bool IsShown { get; private set; }

        public List<string> Scripts { get; } = [];

        public void Finish() => PageFinished?.Invoke();

        public void Say(string word, string window) => MessageReceived?.Invoke(word, new Dictionary<string, string> { ["window"] = window });

        public void SetBar(string closeText, Color background, Color text) { }

        public void SetFrame(Rect place) { }

        public void Load(string address) => Address = address;

        public void Show() => IsShown = true;

        public void Hide() => IsShown = false;

        public Task<(string Code, string Data)> Evaluate(string script)
        {
            Scripts.Add(script);
            return Task.FromResult(("0", ""));
        }
    }
}
