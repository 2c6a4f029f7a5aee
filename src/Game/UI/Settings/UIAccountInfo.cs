using Engine.UI;
using Game.Platform.Accounts;
using Game.Platform.Games;

namespace Game.UI.Settings;

/// <summary>Who the player is for the game's services, and whether he would keep his save on another machine.</summary>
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
        base.Init();
        buttonCopyId.Clicked += () => Copy(PlatformServices.GetPlayerId());
        buttonCopyUid.Clicked += () => Copy(AuthService.UserId);
    }

    public void SetUp()
    {
        textPlatformId.Content = OrUnknown(PlatformServices.GetPlayerId());
        textUid.Content = OrUnknown(AuthService.UserId);
        var providers = AuthService.GetLinkedProviderIds();
        textProviders.Content = providers.Count > 0 ? string.Join(", ", providers) : RowText.GetText("NotLinkedAccount");
        warnAnonymous.SetActive(AuthService.IsAnonymous);
    }

    private static string OrUnknown(string? id) => string.IsNullOrEmpty(id) ? Unknown : id;

    private void Copy(string? value)
    {
        if (string.IsNullOrEmpty(value))
            return;
        Runtime.Current.Application.CopyText(value);
        this.GetUIManager()?.ShowToast(RowText.GetText("Copy"));
    }
}
