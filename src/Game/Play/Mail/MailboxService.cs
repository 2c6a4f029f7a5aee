using Game.Platform;
using Game.Platform.Accounts;
using Game.Platform.Mail;
using Game.Services.Purchases;

namespace Game.Play.Mail;

/// <summary>The mailbox for views. The items of claimed letters go into the player's save.</summary>
public static class MailboxService
{
    private const int MostCounted = 50;
    private const int MostKinds = 1000;    // more than there are kinds of items
    private const int MostPieces = 1000;   // the most pieces of armour: each takes a place in the save, and more would be a mistake of the sender

    public static bool IsOutOfReach => Watch.IsOutOfReach;

    private static MailboxWatch Watch => CloudServices.Current.Mailbox;

    public static void AddCountListener(Action listener) => Watch.CountChanged += listener;

    public static void RemoveCountListener(Action listener) => Watch.CountChanged -= listener;

    public static void RaiseCountChanged() => Watch.RaiseCountChanged();

    public static Task<List<MailEntry>> ListAsync(int limit) => MailboxClient.ListAsync(limit);

    public static async Task<int> CountAsync() => (await MailboxClient.ListAsync(MostCounted)).Count;

    public static async Task<int> SyncGlobalAsync()
    {
        var created = await MailboxClient.SyncGlobalAsync();
        if (created > 0)
            RaiseCountChanged();
        return created;
    }

    /// <summary>Fetches the letters that are sent to all players, once for each account. If some could not be fetched, the next call tries again.</summary>
    public static async Task SyncGlobalOnceAsync()
    {
        if (AuthService.UserId is { Length: > 0 } user && user != Watch.SyncedUserId)
            await SyncGlobalAsync();
    }

    /// <summary>
    /// Claims a letter, gives its items to the player and shows them. Returns false if the letter is still unclaimed. Nothing is given twice, however often
    /// this is called.
    /// </summary>
    public static async Task<bool> ClaimAsync(IPoolable? caller, string mailId, Action<IReadOnlyList<MailItem>>? show = null)
    {
        if (string.IsNullOrEmpty(mailId) || caller?.GetPlayMode() is not { } mode)
            return false;
        var data = DataBase.Current;
        IReadOnlyList<MailItem> received = [];
        var isClaimed = await MailboxClient.ClaimAsync(
            mailId,
            items => ApplyItems(mode, received = Sum(items)),
            () => SaveAndGetNumAsync(data, mailId),
            data.HasClaimedMailId,
            id =>
            {
                data.AddClaimedMailId(id);
                Show(received, show);
            },
            payment => PriceFormatter.TrackWebPurchase(caller, payment));
        if (isClaimed)
            RaiseCountChanged();
        return isClaimed;
    }

    /// <summary>
    /// Claims letters one after the other, until one of them cannot be claimed, and returns how many were claimed. After each letter
    /// <paramref name="onProgress"/> gets that number and the number of all letters.
    /// </summary>
    public static async Task<int> ClaimAllAsync(IPoolable? caller, IReadOnlyList<MailEntry>? letters, Action<int, int>? onProgress, Action<IReadOnlyList<MailItem>>? show = null)
    {
        var targets = (letters ?? []).Where(letter => !letter.IsClaimed && letter.Id.Length > 0).Select(letter => letter.Id).ToList();
        var claimed = 0;
        foreach (var id in targets)
        {
            var isClaimed = await ClaimAsync(caller, id, show);
            if (isClaimed)
                claimed++;
            onProgress?.Invoke(claimed, targets.Count);
            if (!isClaimed)
                break;
        }
        return claimed;
    }

    // Adds up equal items, since giving each item of a very long list would stop the game for up to a minute.
    private static List<MailItem> Sum(IReadOnlyList<MailItem> items) =>
        [.. items.GroupBy(item => item.Id).Take(MostKinds).Select(same => new MailItem(same.Key, (int)Math.Min(int.MaxValue, same.Sum(item => (long)item.Amount))))];

    // Gives the items of a letter. Items that have been given cannot be taken back. An error in one of them must not end the claim, since the others would
    // then be given again at the next attempt.
    private static void ApplyItems(PlayMode mode, IReadOnlyList<MailItem> items)
    {
        foreach (var item in items)
        {
            try
            {
                var isArmour = DataBase.Current.Tables.FindItem(item.Id).ItemType == ItemType.Equipment;
                mode.Give(item.Id, isArmour ? Math.Min(item.Amount, MostPieces) : item.Amount, "Mail");
            }
            catch (Exception error)
            {
                Log.Error($"A letter brought {item.Amount} of item {item.Id}, which cannot be given", error);
            }
        }
    }

    private static void Show(IReadOnlyList<MailItem> items, Action<IReadOnlyList<MailItem>>? show)
    {
        try
        {
            show?.Invoke(items);
        }
        catch (Exception error)
        {
            Log.Error("The items of a letter were given, but cannot be shown", error);
        }
    }

    /// <summary>
    /// Uploads the save and returns its number. Fails if the cloud then has no copy in which the letter is marked as claimed, or if another save has replaced
    /// this one meanwhile.
    /// </summary>
    private static async Task<long> SaveAndGetNumAsync(DataBase data, string mailId)
    {
        var older = data.WaitForUpload();
        await Wait.Until(() => older.IsCompleted);   // an upload that began before the items were given may lack them, and must not count as this one
        var before = data.GetUploadsSucceeded();
        await data.FlushCloudForMailAsync();
        if (data.GetUploadsSucceeded() == before || !data.HasClaimedMailId(mailId))
            throw new InvalidOperationException("세이브 업로드가 반영되지 않았다 — 확정을 보류한다");
        return data.GetSaveNum();
    }
}
