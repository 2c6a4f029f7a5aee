using Engine.UI;
using Game.Platform.Mail;
using Game.Play;
using Game.Play.Mail;
using Game.Sound;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Mail;

/// <summary>The letters that wait for the player. Their items can be claimed one by one or all together.</summary>
[InLobby]
public sealed class UIPopupMailbox : UIPopup
{
    private const int MostLetters = 50;
    private const int ItemsPerIcon = 10;
    private const int MostIcons = 30;

    public required Element contentRoot;
    public required UIMailEntry entryTemplate;
    public Entity? textEmpty;
    public Text? textStatus;
    public Button? buttonClaimAll;
    public Button? buttonRefresh;
    public Button? buttonClose;

    private List<MailEntry> mails = [];
    private bool isBusy;

    private Cells<UIMailEntry> Rows => field ??= new(entryTemplate, row => row.OnClaim += pressed => ClaimOneAsync(pressed).Forget());

    protected override void Init()
    {
        base.Init();
        entryTemplate.Close();
        buttonClaimAll?.Entity.SetActive(false);   // hidden until letters have been loaded
        buttonClose?.Clicked += Close;
        buttonRefresh?.Clicked += () => RefreshAsync().Forget();
        buttonClaimAll?.Clicked += () => ClaimAllAsync().Forget();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        RefreshAsync().Forget();
    }

    public async Task RefreshAsync()
    {
        if (isBusy)
            return;
        SetBusy(true, RowText.GetText("MailboxLoading"));
        try
        {
            await MailboxService.SyncGlobalAsync();
            var list = await MailboxService.ListAsync(MostLetters);
            if (!this.Exists())
                return;
            if (MailboxService.IsOutOfReach)
            {
                SetStatus(RowText.GetText("MailboxNotLoad"));   // loading has failed; letters that were loaded earlier stay in the list
                return;
            }
            ShowMails(list);
            SetStatus(list.Count > 0 ? RowText.GetText("MailboxCount", $"{list.Count}") : "");
            textEmpty?.SetActive(list.Count == 0);
            buttonClaimAll?.Entity.SetActive(list.Count > 0);
        }
        catch (Exception error)
        {
            Log.Warning($"[Mailbox] {error.Message}");
            SetStatus(RowText.GetText("MailboxNotLoad"));
        }
        finally
        {
            SetBusy(false, null);
        }
    }

    public async Task ClaimOneAsync(UIMailEntry? row)
    {
        if (isBusy || row?.Mail is not { } mail)
            return;
        var isClaimed = false;
        row.SetClaiming(true);
        await Cover(async () => isClaimed = await MailboxService.ClaimAsync(this, mail.Id, ShowItems));
        if (!this.Exists())
            return;
        if (isClaimed)
        {
            OnTaken();
            RefreshAsync().Forget();
            return;
        }
        row.SetClaiming(false);
        SetStatus(RowText.GetText("MailboxNotClaim"));
    }

    public async Task ClaimAllAsync()
    {
        if (isBusy)
            return;
        var (claimed, total) = (0, mails.Count);
        await Cover(async () => claimed = await MailboxService.ClaimAllAsync(this, mails, ShowClaimAllProgress, ShowItems));
        if (!this.Exists())
            return;
        if (claimed > 0)
            OnTaken();
        var result = RowText.GetText(claimed == total ? "MailboxClaimed1" : "MailboxClaimed2", $"{claimed}");
        SetStatus(result);
        await RefreshAsync();
        if (claimed < total)
            SetStatus(result);   // shows the text again that loading has replaced, as it tells why some letters are left
    }

    private void OnTaken()
    {
        this.GetSoundManager()?.PlayCue(nameof(UIPopupMailbox), "take");
        this.GetPlayMode()?.RefreshPurchases();   // the page behind the popup may show items that the player has just got
    }

    // Blocks the screen while items are claimed, and unblocks it even after an error.
    private async Task Cover(Func<Task> claim)
    {
        var cover = this.GetUIManager().FindObject<UIBlocking>();
        cover?.Open();
        SetBusy(true, RowText.GetText("MailboxClaiming"));
        try
        {
            await claim();
        }
        catch (Exception error)
        {
            Log.Error("A letter could not be claimed", error);
        }
        finally
        {
            SetBusy(false, null);
            if (cover.Exists())
                cover.Close();
        }
    }

    private void ShowItems(IReadOnlyList<MailItem> items)
    {
        if (this.GetUIManager().FindIfThere<UIAcquireItem>() is not { } effect)
            return;
        foreach (var item in items)
            effect.Play(Transform.Position, item.Id, Math.Clamp(item.Amount / ItemsPerIcon, 1, MostIcons));
    }

    private void ShowMails(List<MailEntry> list)
    {
        mails = list;
        Rows.Clear();
        foreach (var mail in list)
            Rows.Add().SetUp(mail);
    }

    private void SetBusy(bool busy, string? status)
    {
        isBusy = busy;
        if (!this.Exists())
            return;
        buttonClaimAll?.IsInteractable = !busy;
        buttonRefresh?.IsInteractable = !busy;
        if (status != null)
            SetStatus(status);
    }

    private void SetStatus(string status)
    {
        if (this.Exists())
            textStatus?.Content = status;
    }

    private void ShowClaimAllProgress(int claimed, int total) =>
        SetStatus(RowText.GetText("MailboxClaimingAll", $"{claimed}").Replace("{Total}", $"{total}", StringComparison.Ordinal));
}
