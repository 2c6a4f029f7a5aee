using Engine.UI;
using Game.Platform.Accounts;
using Game.Platform.Games;

namespace Game.UI.Settings;

/// <summary>Shows the accounts of the player, and whether the save could be restored on another device.</summary>
public sealed class UIAccountInfo : UIObject
{
    private const string Unknown = "-";

    public required Text textPlatformId;
    public required Text textUid;
    public required Text textProviders;
    public required Entity warnAnonymous;
    public required Button buttonCopyId;
    public required Button buttonCopyUid;

    protected override void Init()
    {
        buttonCopyId.Clicked += () => Copy(PlatformServices.GetPlayerId());
        buttonCopyUid.Clicked += () => Copy(AuthService.UserId);
    }

    public void SetUp()
    {
        Show(PlatformServices.GetPlayerId(), textPlatformId, buttonCopyId);
        Show(AuthService.UserId, textUid, buttonCopyUid);
        var providers = AuthService.GetLinkedProviderIds();
        textProviders.Content = providers.Count > 0 ? string.Join(", ", providers) : RowText.GetText("NotLinkedAccount");
        warnAnonymous.SetActive(AuthService.IsAnonymous && AuthService.HasProviders);   // the warning only helps players who can link an account
    }

    // Shows the id of an account, or hides its line if there is none. Long ids are shortened, as they only need to be told apart. The button copies the whole
    // id.
    private static void Show(string? id, Text text, Button copy)
    {
        text.Content = string.IsNullOrEmpty(id) ? Unknown : id.Length > 16 ? $"{id[..8]}…{id[^4..]}" : id;
        copy.Entity.Parent!.SetActive(text.Content != Unknown);
    }

    private void Copy(string? value)
    {
        if (string.IsNullOrEmpty(value))
            return;
        Runtime.Current.Application.CopyText(value);
        this.GetUIManager().ShowToast(RowText.GetText("Copy"));
    }
}
