using Engine;

namespace Sdk.Support;

/// <summary>
/// Shows the form in which players ask for help, and fills it in. Where the game cannot show web pages it opens the browser, and passes the
/// known values in the address.
/// </summary>
public sealed class WebViewHelpDeskLauncher : Component
{
    private const string Tag = "[HelpDesk]";

    private IWebView? webView;
    private string fillScript = "";
    private int loads;   // the number of times a page was loaded, so that only the last load is watched

    /// <summary>Raised with the code and the text of an error.</summary>
    public event Action<int, string>? OnLoadFailed;

    /// <summary>Raised when the page takes long to load. It may still appear.</summary>
    public event Action? OnLoadTimeout;

    /// <summary>Creates the web view of this platform; null where there is none.</summary>
    public static Func<IWebView>? CreateWebView { get; set; }

    public static WebViewHelpDeskLauncher? Instance { get; private set; }

    public string Url { get; set; } = "";

    private static HelpDeskConfig Config => HelpDeskConfig.Instance;

    private static HelpDeskRequestFields Fields => HelpDeskLauncher.Fields ?? new HelpDeskRequestFields();

    public void SetRegion(HelpDeskRegion region) => Url = Config.GetUrl(region);

    public void Open()
    {
        if (string.IsNullOrWhiteSpace(Url))
        {
            Log.Error($"{Tag} There is no address, so nothing opens.");
            return;
        }
        if ((webView ??= EnsureWebView()) is not { } view)
        {
            Runtime.Current.Application.OpenAddress(HelpDeskFieldMap.AddTo(Url, Fields, HelpDeskLauncher.Region));
            return;
        }
        var screen = Runtime.Current.Screen;
        var inset = MathF.Round(Math.Clamp(Config.bottomInsetRatio, 0, 1) * screen.Height);
        view.SetFrame(new Rect(0, 0, screen.Width, screen.Height - inset));
        fillScript = HelpDeskScript.Write(Fields, HelpDeskLauncher.Region);
        WatchLoad(++loads).Forget();
        view.Load(Url);
        view.Show();
    }

    /// <summary>Hides the form, and keeps its page for the next time.</summary>
    public void Close()
    {
        loads++;
        webView?.Hide();
    }

    /// <summary>Fills in the open page again with the current values.</summary>
    public void Reload()
    {
        fillScript = HelpDeskScript.Write(Fields, HelpDeskLauncher.Region);
        RunFillScript();
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed()
    {
        if (Instance == this)
            Instance = null;
        if (webView is not { } view)
            return;
        view.PageCommitted -= RunFillScript;
        view.PageFinished -= OnPageFinished;
        view.PageFailed -= OnPageFailed;
        view.CloseRequested -= Close;
        view.MessageReceived -= OnMessageReceived;
        view.Hide();
    }

    private IWebView? EnsureWebView()
    {
        try
        {
            if (CreateWebView?.Invoke() is not { } view)
                return null;
            view.SetBar("닫기", new Color(0.95f, 0.95f, 0.95f, 1), new Color(0, 0, 0, 1));
            view.PageCommitted += RunFillScript;
            view.PageFinished += OnPageFinished;
            view.PageFailed += OnPageFailed;
            view.CloseRequested += Close;
            view.MessageReceived += OnMessageReceived;
            return view;
        }
        catch (Exception error)
        {
            Log.Warning($"{Tag} 웹뷰 지원 여부를 확인하지 못해 외부 브라우저를 사용합니다: {error.Message}");
            return null;
        }
    }

    private async Task WatchLoad(int load)
    {
        await Wait.RealSeconds(Config.loadTimeoutSeconds);
        if (load != loads || !this.Exists())
            return;
        Log.Warning($"{Tag} 페이지 로드 타임아웃");
        OnLoadTimeout?.Invoke();
    }

    private void OnPageFinished()
    {
        loads++;
        RunFillScript();
    }

    private void OnPageFailed(int code, string message)
    {
        loads++;
        Log.Error($"{Tag} 페이지 로드 실패: {code} - {message}");
        OnLoadFailed?.Invoke(code, message);
    }

    private void OnMessageReceived(string path, IReadOnlyDictionary<string, string> arguments)
    {
        if (path.Equals("action", StringComparison.OrdinalIgnoreCase) && "close".Equals(arguments.GetValueOrDefault("window"), StringComparison.OrdinalIgnoreCase))
            Close();
    }

    // Fills in the form, but only on the help desk's own pages. Other pages that a link has led to must not learn who the player is.
    private void RunFillScript()
    {
        if (webView is { } view && fillScript.Length > 0 && Uri.TryCreate(view.Address, UriKind.Absolute, out var page)
            && Uri.TryCreate(Url, UriKind.Absolute, out var form) && (page.Scheme, page.Authority) == (form.Scheme, form.Authority))
            Evaluate(view).Forget();
    }

    private async Task Evaluate(IWebView view)
    {
        var (code, data) = await view.Evaluate(fillScript + HelpDeskScript.Call);
        if (code != "0")
            Log.Warning($"{Tag} 필드 자동 입력 스크립트 실행 실패: code={code}, data={data}");
    }
}
