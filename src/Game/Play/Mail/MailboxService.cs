using Game.Platform;
using Game.Platform.Accounts;
using Game.Platform.Mail;
using Game.Services.Purchases;

namespace Game.Play.Mail;

/// <summary>The mailbox as views use it: letters that are claimed go into the player's save.</summary>
public static class MailboxService
{
    private const int MostCounted = 50;
    private const int MostKinds = 1000;    // there are fewer
    private const int MostPieces = 1000;   // of armour: each has a place of its own in the save, and more is a slip of the pen

    /// <summary>The letters could not be read when somebody last looked.</summary>
    public static bool IsOutOfReach => Watch.IsOutOfReach;

    private static MailboxWatch Watch => CloudServices.Current.Mailbox;

    /// <summary>Told whenever the number of open letters may have changed.</summary>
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

    /// <summary>Once for each account that plays here, or again when not all could be fetched.</summary>
    public static async Task SyncGlobalOnceAsync()
    {
        if (AuthService.UserId is { Length: > 0 } user && user != Watch.SyncedUserId)
            await SyncGlobalAsync();
    }

    /// <summary>False when the letter is still to be claimed. Nothing is given twice, however often that is tried.</summary>
    /// <param name="caller">stands in the mode in which the player gets the items</param>
    /// <param name="mailId">which letter</param>
    /// <param name="show">lets the player see what he has got</param>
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

    /// <summary>One after another, until one cannot be claimed.</summary>
    /// <param name="caller">as for <see cref="ClaimAsync"/></param>
    /// <param name="letters">which</param>
    /// <param name="onProgress">told after each how many are claimed, and of how many</param>
    /// <param name="show">as for <see cref="ClaimAsync"/></param>
    /// <returns>how many were claimed</returns>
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

    // Equal ones come together: a list that never ends would hold the game up for a minute.
    private static List<MailItem> Sum(IReadOnlyList<MailItem> items) =>
        [.. items.GroupBy(item => item.Id).Take(MostKinds).Select(same => new MailItem(same.Key, (int)Math.Min(int.MaxValue, same.Sum(item => (long)item.Amount))))];

    // All or nothing cannot be had here, so one bad item must not bring the others again and again.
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

    /// <summary>The number of the save, once it has arrived in the cloud with the letter. Another copy may have taken its place meanwhile.</summary>
    private static async Task<long> SaveAndGetNumAsync(DataBase data, string mailId)
    {
        var older = data.WaitForUpload();
        await Wait.Until(() => older.IsCompleted);   // it may lack the items, and must not count
        var before = data.GetUploadsSucceeded();
        await data.FlushCloudForMailAsync();
        return data.GetUploadsSucceeded() != before && data.HasClaimedMailId(mailId) ? data.GetSaveNum() : throw new InvalidOperationException("세이브 업로드가 반영되지 않았다 — 확정을 보류한다");
    }
}
