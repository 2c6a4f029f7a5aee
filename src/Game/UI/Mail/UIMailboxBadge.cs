using Engine.UI;
using Game.Play.Mail;

namespace Game.UI.Mail;

/// <summary>How many letters wait. It stands on whatever opens the mailbox.</summary>
public sealed class UIMailboxBadge : Component
{
    public Entity? badgeRoot;   // else only the number comes and goes
    public Text? textCount;
    public int maxDisplay = 99;

    private bool isListening;
    private bool isRefreshing;
    private bool isOutdated;

    protected override void OnEnabled()
    {
        if (!DataBase.HasLoaded)
            return;   // nobody plays, so nobody has mail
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
                isOutdated = false;   // what changes while the letters are counted counts too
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

    // He may come from a page that has sent him a letter.
    private void OnFocusChanged(bool hasFocus)
    {
        if (hasFocus)
            Refresh();
    }
}
