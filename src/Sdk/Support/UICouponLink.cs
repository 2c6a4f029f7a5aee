using Engine;

namespace Sdk.Support;

/// <summary>Opens the coupon page in the browser, and passes the player's id and language to it.</summary>
public sealed class UICouponLink : Component
{
    private const string Tag = "[Coupon]";
    private const string DefaultLocale = "en-US";

    public string urlOverride = "";

    public static Func<string?>? UserIdProvider { get; set; }

    public static Func<string?>? LocaleProvider { get; set; }

    /// <summary>A function that tells whether to open the page for players, and not that for developers.</summary>
    public static Func<bool>? IsServiceProvider { get; set; }

    public void Open()
    {
        var config = CouponConfig.Instance;
        var link = string.IsNullOrWhiteSpace(urlOverride) ? config.GetUrl(IsServiceProvider?.Invoke() ?? true) : urlOverride.Trim();
        if (string.IsNullOrWhiteSpace(link))
        {
            Log.Warning($"{Tag} 쿠폰 URL이 비어 있어 열지 않습니다.");
            return;
        }
        if (config.appendUid)
            link = AddUser(link, config.uidQueryKey, UserIdProvider?.Invoke());
        var locale = LocaleProvider?.Invoke()?.Trim();
        link = SetQueryParameter(link, "locale", string.IsNullOrEmpty(locale) ? DefaultLocale : locale);
        Log.Info($"{Tag} 쿠폰 등록 페이지 열기: {HousePages.Describe(link)}");
        Runtime.Current.Application.OpenAddress(link);
    }

    /// <summary>Returns the link with a parameter at its end, which replaces any others of the same name.</summary>
    public static string SetQueryParameter(string link, string key, string value)
    {
        var fragmentAt = link.IndexOf('#');
        var (address, fragment) = fragmentAt < 0 ? (link, "") : (link[..fragmentAt], link[fragmentAt..]);
        var queryAt = address.IndexOf('?');
        var (page, query) = queryAt < 0 ? (address, "") : (address[..queryAt], address[(queryAt + 1)..]);
        var others = query.Split('&', StringSplitOptions.RemoveEmptyEntries)
            .Where(pair => Uri.UnescapeDataString(pair.Split('=')[0]) != key);
        return $"{page}?{string.Join('&', others.Append($"{Uri.EscapeDataString(key)}={Uri.EscapeDataString(value)}"))}{fragment}";
    }

    private static string AddUser(string link, string key, string? userId)
    {
        if (string.IsNullOrWhiteSpace(userId))
        {
            Log.Warning($"{Tag} 유저 ID가 비어 있어 자동 입력 없이 엽니다.");
            return link;
        }
        return string.IsNullOrWhiteSpace(key) ? link : SetQueryParameter(link, key.Trim(), userId);
    }
}
