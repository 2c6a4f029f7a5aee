using System.Globalization;
using Game.Platform.Cloud;
using Game.Platform.Cloud.Local;
using Game.Platform.Mail;

namespace Game.Platform.Pages;

/// <summary>The server side of the local web pages: puts purchases and gifts into the player's mailbox, and keeps his letters to the help desk.</summary>
public sealed class LocalCounter(LocalCloud cloud, Func<string?> userId)
{
    public const string Coupon = "coupon";
    public const string Help = "help";
    public const string Store = "marrowtower";
    public const string Terms = "terms";
    public const string Privacy = "privacy";

    /// <summary>The key of the text that is shown when the form could not be stored.</summary>
    public const string Refused = "Page_Refused";

    private const string Coupons = "settings/Coupons.json";

    public string User => userId() ?? "";

    /// <summary>Handles a form, and returns the key of the text that the page then shows.</summary>
    public string Answer(string page, IReadOnlyDictionary<string, string> form)
    {
        try
        {
            var answer = page switch
            {
                Help => Keep(form),   // players who are not signed in may write to the help desk too
                Coupon or Store when User.Length == 0 => "WebStore_SignIn",
                Coupon => Redeem(form.GetValueOrDefault("code") ?? ""),
                Store => Order(form.GetValueOrDefault("pid") ?? ""),
                _ => "",   // the page has no form of its own, so somebody has made this one up
            };
            return cloud.IsInMemory ? Refused : answer;
        }
        catch (CloudException)
        {
            return Refused;
        }
    }

    public IEnumerable<IReadOnlyDictionary<string, string>> GetGoods()
    {
        var tables = Framework.GetInstance().GetTableStore();
        foreach (var row in tables.GetRows<RowStoreIAPItem>())
        {
            yield return new Dictionary<string, string>
            {
                ["pid"] = row.Pid,
                ["name"] = RowText.GetText(row.Name),
                ["amount"] = row.Amount.ToString(CultureInfo.InvariantCulture),
                ["price"] = tables.FindStoreProductByPid(row.Pid).Price,
            };
        }
    }

    private string Redeem(string code)
    {
        var letters = CloudValue.Read(File.ReadAllText(Runtime.Current.Assets.PathOf(Coupons)));
        code = code.Trim().ToUpperInvariant();
        return letters.GetValueOrDefault(code) is Dictionary<string, object?> letter && Send($"coupon-{code}", LocalPost.Write(letter, cloud.Now))
            ? "Page_Sent" : "Page_NoCoupon";
    }

    private string Order(string pid)
    {
        var tables = Framework.GetInstance().GetTableStore();
        var row = tables.FindStoreIAPItemByPid(pid);
        if (!row.IsValid())
            return "ComingSoon";
        var (order, price) = (Guid.NewGuid().ToString("N"), tables.FindStoreProductByPid(pid).Price);
        Send(order, new Dictionary<string, object?>
        {
            ["title"] = RowText.GetText(row.Name),
            ["body"] = RowText.GetText("Page_Thanks"),
            ["source"] = PaymentRecord.WebStore,
            ["createdAt"] = cloud.Now,
            ["items"] = new List<object?> { new Dictionary<string, object?> { ["id"] = row.ItemId, ["amount"] = row.Amount } },
            ["payment"] = new Dictionary<string, object?>
            {
                ["store"] = PaymentRecord.WebStore,
                ["orderId"] = order,
                ["clientItemId"] = pid,
                ["productName"] = RowText.GetText(row.Name),
                ["price"] = new string([.. price.Where(char.IsAsciiDigit)]),   // only the digits of the price: $4.99 is 499 cents
                ["currency"] = "USD",
                ["quantity"] = 1,
                ["paidAt"] = cloud.Now.ToString("O", CultureInfo.InvariantCulture),
            },
        });
        return "Page_Sent";
    }

    private string Keep(IReadOnlyDictionary<string, string> form) => cloud.Change(() =>
    {
        cloud.Merge($"helpDesk/{Guid.NewGuid():N}", new Dictionary<string, object?>(form.Select(field => KeyValuePair.Create(field.Key, (object?)field.Value)))
        {
            ["user"] = User,
            ["createdAt"] = cloud.Now,
        });
        return "Page_Kept";
    });

    // Sends a letter; false when the player has had it before.
    private bool Send(string id, IReadOnlyDictionary<string, object?> letter) => cloud.Change(() =>
    {
        var path = $"users/{User}/mail/{id}";
        if (cloud.Read(path) != null)
            return false;
        cloud.Merge(path, new Dictionary<string, object?>(letter) { ["state"] = "unclaimed" });
        return true;
    });
}
