using Engine.UI;
using Game.Play.Mail;

namespace Game.UI.Mail;

/// <summary>Shows the number of unread letters. Can be put on any button that opens the mailbox.</summary>
public sealed class UIMailboxBadge : Component
{
    public Entity? badgeRoot;   // hidden together with the number; if null, only the number is hidden
    public Text? textCount;
    public int maxDisplay = 99;

    private bool isListening;
    private bool isRefreshing;
    private bool isOutdated;

    protected override void OnEnabled()
    {
        if (!DataBase.HasLoaded)
            return;   // no saved game is loaded yet, so there is no mailbox
        isListening = true;
        MailboxService.AddCountListener(Refresh);
        Runtime.Current.Application.FocusChanged += OnFocusChanged;
        Refresh();
    }

    protected override void OnDisabled()
    {
        if (!isListening)
            return;
        isListening = false;
        MailboxService.RemoveCountListener(Refresh);
        Runtime.Current.Application.FocusChanged -= OnFocusChanged;
    }

    public async Task RefreshAsync()
    {
        isOutdated = true;
        if (isRefreshing)
            return;
        isRefreshing = true;
        try
        {
            while (isOutdated && this.Exists())
            {
                isOutdated = false;   // set before counting, so that letters that arrive meanwhile are counted in the next round
                var count = await MailboxService.CountAsync();
                if (this.Exists())
                    SetCount(count);
            }
        }
        finally
        {
            isRefreshing = false;
        }
    }

    public void SetCount(int count)
    {
        var target = badgeRoot != null && badgeRoot != Entity ? badgeRoot : textCount?.Entity;
        target?.SetActive(count > 0);
        textCount?.Content = count > maxDisplay ? $"{maxDisplay}+" : $"{count}";
    }

    private void Refresh() => RefreshAsync().Forget();

    // Counts again when the player comes back to the game, maybe from a web page that has sent a letter.
    private void OnFocusChanged(bool hasFocus)
    {
        if (hasFocus)
            Refresh();
    }
}
