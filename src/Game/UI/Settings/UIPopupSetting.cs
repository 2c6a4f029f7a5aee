using Engine.UI;
using Game.Platform.Accounts;
using Game.Play;
using Game.Sound;
using Game.UI.Common;
using Game.UI.Store.Gems;
using Sdk.Support;

namespace Game.UI.Settings;

/// <summary>The settings of the lobby. Each is stored by the service that uses it.</summary>
[InLobby]
public sealed class UIPopupSetting : UIPopup
{
    public required UIButtonLanguage btnLanguage;
    public required Toggle toggle_bgm;
    public required Toggle toggle_afx;
    public required Entity reminders;
    public required Toggle toggle_push;
    public required Toggle toggle_nightpush;
    public required Entity doubleLoot;
    public required Toggle toggle_push_dungeon;
    public required Toggle toggle_push_relic;
    public required Entity studies;
    public required Toggle toggle_push_laboratory;
    public required Toggle toggle_push_probe;
    public required Button button_exit;
    public required Entity purchases;
    public required Button button_restore;
    public required Button button_terms;
    public required Button button_privacy;
    public required Button button_reset;
    public required Button button_ap;
    public required Button button_cash;
    public required Button button_help;
    public required Button button_coupon;
    public required UICouponLink couponLink;
    public required UIAccountLink accountLinkGoogle;
    public required UIAccountLink accountLinkApple;
    public required UIAccountInfo accountInfo;

    protected override void Init()
    {
        base.Init();
        button_reset.Entity.SetActive(false);
        button_ap.Entity.SetActive(false);
        toggle_bgm.Changed += on => this.GetSoundManager()?.SetBgmOn(on);
        toggle_afx.Changed += on => this.GetSoundManager()?.SetAfxOn(on);
        toggle_push.Changed += on => OnPushChanged(on).Forget();
        toggle_nightpush.Changed += on => SetTopic(push => push.SetNightPush(on ? 1 : 0));
        toggle_push_dungeon.Changed += on => SetTopic(push => push.SetDungeonPush(on ? 1 : 0));
        toggle_push_relic.Changed += on => SetTopic(push => push.SetRelicPush(on ? 1 : 0));
        toggle_push_laboratory.Changed += on => SetTopic(push => push.SetLaboratoryPush(on ? 1 : 0));
        toggle_push_probe.Changed += on => SetTopic(push => push.SetProbePush(on ? 1 : 0));
        button_exit.Clicked += () => this.GetGameFramework()?.ExitGame().Forget();
        button_restore.Clicked += Restore;
        button_terms.Clicked += () => TextLinkHandler.Open("terms");
        button_privacy.Clicked += () => TextLinkHandler.Open("privacy");
        button_cash.Clicked += () => this.GetUIManager().FindPopup<UIPopupPayedCash>()?.Open();
        button_help.Clicked += AskForHelp;
        button_coupon.Clicked += couponLink.Open;
        accountLinkApple.Linked += accountInfo.SetUp;
        accountLinkGoogle.Linked += accountInfo.SetUp;
        this.GetMode<LobbyMode>()?.WentBack += this.GoBack;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        toggle_bgm.SetSilently(this.GetSoundManager()?.IsBgmOn() ?? false);
        toggle_afx.SetSilently(this.GetSoundManager()?.IsAfxOn() ?? false);
        RefreshPush();
        purchases.SetActive(this.HasStore());
        accountLinkApple.SetUp();
        accountLinkGoogle.SetUp();
        RefreshLanguage();
    }

    /// <summary>Writes all texts of this view again that depend on the language. Called after the language has changed.</summary>
    public void RefreshLanguage()
    {
        btnLanguage.SetUp();
        accountInfo.SetUp();   // shows the account's texts in the new language
    }

    // Restores earlier purchases. The search takes a moment and mostly finds none, so the player is told that it has begun.
    private void Restore()
    {
        this.GetInApp()?.Restore();
        this.GetUIManager().ShowToast(RowText.GetText("Restored"));
    }

    private static void AskForHelp() => HelpDeskLauncher.Open(
        RowText.GetSystemLanguage() == Language.KR ? HelpDeskRegion.KR : HelpDeskRegion.Global,
        (DomType.EmailAddress, ""),
        (DomType.PurchaseAccount, AuthService.UserId),
        (DomType.UseDeviceType, Runtime.Current.Application.DeviceModel),
        (DomType.MemberNumber, Runtime.Current.Application.Version));

    private void RefreshPush()
    {
        var push = this.GetPush();
        reminders.SetActive(push?.CanRemind() == true);
        doubleLoot.SetActive(this.HasStore() || DataBase.Current.GetStore().GetStoreVIP().HasDungeon2X());   // only a pass brings it
        // The switch for reminders of studies is only shown while a study runs. The laboratory is closed now, so that must be one that began before.
        studies.SetActive(DataBase.Current.GetLobby().GetLaboratory().IsStudying());
        var isOn = push?.IsPushEnabled() == true && push.HasPostPermission();
        toggle_push.SetSilently(isOn);
        Show(toggle_nightpush, push?.IsNightPushOn());
        Show(toggle_push_dungeon, push?.IsDungeonPushOn());
        Show(toggle_push_relic, push?.IsRelicPushOn());
        Show(toggle_push_laboratory, push?.IsLaboratoryPushOn());
        Show(toggle_push_probe, push?.IsProbePushOn());

        void Show(Toggle topic, bool? value)
        {
            topic.IsInteractable = isOn;
            topic.SetSilently(isOn && value == true);
        }
    }

    private void SetTopic(Action<Services.Device.APush> store)
    {
        if (this.GetPush() is { } push && push.IsPushEnabled())
            store(push);
        RefreshPush();
    }

    private async Task OnPushChanged(bool on)
    {
        if (this.GetPush() is not { } push)
            return;
        push.SetPushEnabled(on ? 1 : 0);
        if (on && !push.HasPostPermission())
            await push.AllowReminders();
        RefreshPush();
    }
}
