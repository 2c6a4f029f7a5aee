using Engine.UI;
using Game.Platform.Accounts;
using Game.Play;
using Game.UI.Common;

namespace Game.UI.Settings;

/// <summary>Links the player's account to another service, or changes to the account that is linked to it already.</summary>
public sealed class UIAccountLink : UIObject
{
    public ManualProvider provider;
    public required Button btn;
    public required Entity goLinked;
    public required Entity goUnlinked;

    public event Action? Linked;

    private UIPopupMessageBox? MessageBox => this.GetUIManager().FindPopup<UIPopupMessageBox>();

    protected override void Init() => btn.Clicked += OnClick;

    public void SetUp()
    {
        var isLinked = AuthService.IsProviderLinked(provider);
        goLinked.SetActive(isLinked);
        goUnlinked.SetActive(!isLinked);
        Entity.SetActive(isLinked || AuthService.HasProviders);
    }

    public void OnClick()
    {
        if (!AuthService.IsProviderLinked(provider))
            Link().Forget();
    }

    private async Task Link()
    {
        btn.IsInteractable = false;
        try
        {
            Tell(await AuthService.LinkProviderAsync(provider));
        }
        finally
        {
            if (btn.Exists())
                btn.IsInteractable = true;
        }
    }

    private void Tell(ProviderLinkResult result)
    {
        switch (result)
        {
            case ProviderLinkResult.Linked:
                this.GetUIManager().ShowToast(RowText.GetText("Account_Linked"));
                SetUp();
                Linked?.Invoke();
                break;
            case ProviderLinkResult.AlreadyLinked:
                this.GetUIManager().ShowToast(RowText.GetText("Account_AlreadyLinked"));
                break;
            case ProviderLinkResult.ConflictBlocked:
                MessageBox?.ShowConfirm("Account_ConflictBlocked", null);
                break;
            case ProviderLinkResult.ConflictAnonymous:
                ConfirmSwitch();
                break;
            case ProviderLinkResult.Failed:
                MessageBox?.ShowConfirm("Account_Failed", null);
                break;
        }
    }

    private void ConfirmSwitch() => MessageBox?
        .ShowConfirmCancel(AuthService.IsAnonymous ? "Account_ConfirmSwitch" : "Account_ConfirmSwitchLinked", () => Switch().Forget(), null).SuggestCancel();

    private async Task Switch()
    {
        await DataBase.Current.PrepareAccountSwitchAsync();
        if (string.IsNullOrEmpty(await AuthService.SwitchToProviderAsync(provider)))
            this.GetUIManager().ShowToast(RowText.GetText("Account_SwitchFailed"));
        else
            this.GetGameFramework()?.GotoTitle();
    }
}
