using Game.Platform.Accounts;
using Game.Platform.Cloud;

namespace Game.Platform.Mail;

/// <summary>
/// The mailbox on the server. A letter is first handed out, and counts as claimed only when the save with its items is safe: so nothing is lost or given
/// twice if the game ends in between. No call throws or waits for ever.
/// </summary>
public static class MailboxClient
{
    private const int GlobalLetters = 20;
    private const double AnswerSeconds = 20;

    private static readonly object[] openStates = ["unclaimed", "claiming"];

    public static bool IsReady() => AuthService.IsSignedIn && AuthService.UserId.Length > 0;

    /// <summary>The letters not yet claimed, the newest first.</summary>
    public static async Task<List<MailEntry>> ListAsync(int limit)
    {
        var letters = new List<MailEntry>();
        if (!IsReady())
            return letters;
        try
        {
            var query = new CloudQuery($"users/{AuthService.UserId}/mail", "createdAt", limit) { FilterField = "state", FilterValues = openStates };
            foreach (var document in await Query(query))
            {
                var letter = MailDocuments.ParseMail(document);
                if (!letter.IsClaimed && (!letter.IsExpired || letter is { IsClaiming: true, HasItems: true }))
                    letters.Add(letter);
            }
            CloudServices.Current.Mailbox.IsOutOfReach = false;
        }
        catch (Exception error)
        {
            CloudServices.Current.Mailbox.IsOutOfReach = true;
            Log.Warning($"[Mailbox] The letters cannot be read: {error.Message}");
        }
        return letters;
    }

    /// <summary>Copies the letters that are meant for all players into this player's mailbox, and returns how many were new.</summary>
    public static async Task<int> SyncGlobalAsync()
    {
        var (created, failed, user) = (0, 0, AuthService.UserId);
        if (!IsReady())
            return created;
        try
        {
            foreach (var letter in await Query(new CloudQuery("globalMail", "createdAt", GlobalLetters)))
            {
                if (letter.FindTime("expireAt") <= Runtime.Current.Clock.UtcNow)
                    continue;
                var isNew = await CopyGlobal(letter.Id);
                if (isNew == true)
                    created++;
                else if (isNew == null)
                    failed++;
            }
            if (failed == 0)
                CloudServices.Current.Mailbox.SyncedUserId = user;
        }
        catch (Exception error)
        {
            Log.Warning($"[Mailbox] The letters to everybody cannot be read: {error.Message}");
        }
        return created;
    }

    /// <param name="mailId">the id of the letter</param>
    /// <param name="applyItems">gives the player the items</param>
    /// <param name="saveAndGetNum">saves and uploads, and returns the number of the save; throws when the upload fails</param>
    /// <param name="alreadyApplied">whether the player got the items in an earlier claim that was interrupted</param>
    /// <param name="markApplied">notes in the save that the player has the items; called before it is saved</param>
    /// <param name="onPaymentApplied">called with a purchase that came with the letter</param>
    public static async Task<bool> ClaimAsync(
        string mailId,
        Action<IReadOnlyList<MailItem>>? applyItems,
        Func<Task<long>>? saveAndGetNum,
        Func<string, bool>? alreadyApplied,
        Action<string>? markApplied,
        Action<PaymentRecord>? onPaymentApplied)
    {
        if (!IsReady() || string.IsNullOrEmpty(mailId))
            return false;
        var owner = AuthService.UserId;
        try
        {
            var reply = await CallAsync("claimMail", new Dictionary<string, object?> { ["mailId"] = mailId });
            if (reply?.GetValueOrDefault("claimToken") is not string { Length: > 0 } token || owner != AuthService.UserId)
                return false;   // there is no such letter, or another account has signed in meanwhile
            if (reply.GetValueOrDefault("completed") is true)
                return true;
            if (alreadyApplied?.Invoke(mailId) != true)
            {
                applyItems?.Invoke(MailDocuments.ParseItems(reply.GetValueOrDefault("items")));
                markApplied?.Invoke(mailId);
                if (MailDocuments.ParsePayment(reply.GetValueOrDefault("payment")) is { } payment)
                    Report(payment, onPaymentApplied);
            }
            var savedNum = saveAndGetNum == null ? -1 : await Wait.AtMost(AnswerSeconds, saveAndGetNum());
            await CallAsync("confirmMail", new Dictionary<string, object?> { ["mailId"] = mailId, ["claimToken"] = token, ["savedNum"] = savedNum });
            return true;
        }
        catch (Exception error)
        {
            Log.Warning($"[Mailbox] Letter {mailId} stays unconfirmed: {error.Message}");
            return false;
        }
    }

    public static Task<IReadOnlyDictionary<string, object?>?> CallAsync(string name, IReadOnlyDictionary<string, object?> arguments) =>
        Wait.AtMost(AnswerSeconds, CloudServices.Current.Functions.Call(name, arguments));

    private static Task<IReadOnlyList<CloudSnapshot>> Query(CloudQuery query) =>
        Wait.AtMost(AnswerSeconds, CloudServices.Current.Documents.Query(query));

    // Copies one letter and returns whether it was new; null when the server refuses. Throws when it does not answer, so that no more are tried.
    private static async Task<bool?> CopyGlobal(string mailId)
    {
        try
        {
            var reply = await CallAsync("claimGlobalMail", new Dictionary<string, object?> { ["mailId"] = mailId });
            return reply?.GetValueOrDefault("created") is true;
        }
        catch (Exception error) when (error is not TimeoutException)
        {
            Log.Warning($"[Mailbox] Letter {mailId} to everybody does not come: {error.Message}");
            return null;   // the server refuses this letter, but may hand out the others
        }
    }

    private static void Report(PaymentRecord payment, Action<PaymentRecord>? listener)
    {
        try
        {
            listener?.Invoke(payment);
        }
        catch (Exception error)
        {
            Log.Warning($"[Mailbox] The purchase {payment.OrderId} was not reported: {error.Message}");
        }
    }
}
