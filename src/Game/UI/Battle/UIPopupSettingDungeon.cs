using Engine.UI;
using Game.Cameras;
using Game.Play;
using Game.Sound;
using Game.UI.Common;
using Game.UI.Settings;

namespace Game.UI.Battle;

/// <summary>The pause menu of a run, with settings for sound and controls, and the button to give up.</summary>
[InRun]
public sealed class UIPopupSettingDungeon : UIPopup
{
    private const float LeastTapSec = 0.05f;
    private const float MostTapSec = 0.35f;

    public required Toggle toggle_bgm;
    public required Toggle toggle_afx;
    public required Toggle toggle_vibrate;
    public required Toggle toggle_cameraShake;
    public required Toggle toggle_joystick;
    public required Toggle toggle_dash;
    public required Toggle toggle_rightHand;
    public required Slider slider_dash;
    public required CanvasGroup dashPace;   // the slider with its words, which only matter while a double tap dashes
    public required Button button_exit;
    public required Button button_quit;
    public required Entity kept;
    public required Entity panel;

    private UIPageDungeon? Screen => this.GetUIManager().FindPage<UIPageDungeon>();

    // Whether the run can be continued after the game was closed. Side runs cannot.
    private static bool IsKept => !DataBase.Current.GetDungeon().IsSubDungeon();

    protected override void Init()
    {
        base.Init();
        toggle_bgm.Changed += on => this.GetSoundManager()?.SetBgmOn(on);
        toggle_afx.Changed += on => this.GetSoundManager()?.SetAfxOn(on);
        toggle_vibrate.Changed += on => this.GetHaptic()?.SetEnabled(on);
        toggle_cameraShake.Changed += on => this.GetGameCamera()?.SetShakeOn(on);
        toggle_joystick.Changed += on => Screen?.Joystick.SetShowJoystick(on);
        toggle_dash.Changed += OnDashChanged;
        toggle_rightHand.Changed += OnHandChanged;
        (slider_dash.Least, slider_dash.Most) = (LeastTapSec, MostTapSec);
        slider_dash.Changed += value => Screen?.Joystick.SetDoubleClickSensitivity(value);
        button_exit.Clicked += RequestGiveUp;
        button_quit.Clicked += () => this.GetGameFramework()?.ExitGame().Forget();
        this.GetMode<DungeonMode>()?.WentBack += this.GoBack;
        this.GetMode<DungeonMode>()?.News.FightBegan += () => OnFocusChanged(Runtime.Current.Application.HasFocus);   // in the tower a fight begins by itself
        Runtime.Current.Application.FocusChanged += OnFocusChanged;
        Runtime.Current.Input.PadLost += PauseFight;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        kept.SetActive(IsKept);
        toggle_bgm.SetSilently(this.GetSoundManager()?.IsBgmOn() ?? false);
        toggle_afx.SetSilently(this.GetSoundManager()?.IsAfxOn() ?? false);
        toggle_vibrate.SetSilently(this.GetHaptic()?.IsEnabled() ?? false);
        toggle_cameraShake.SetSilently(this.GetGameCamera()?.IsShakeOn() ?? false);
        if (Screen is not { } screen)
            return;
        toggle_joystick.SetSilently(screen.Joystick.GetShowJoystick());
        toggle_dash.SetSilently(screen.Joystick.HasDashSetting());
        toggle_rightHand.SetSilently(screen.HasHandSetting());
        slider_dash.SetSilently(screen.Joystick.GetDoubleClickSensitivity());
        ShowDash(toggle_dash.IsOn);
    }

    protected override void Release()
    {
        Runtime.Current.Application.FocusChanged -= OnFocusChanged;
        Runtime.Current.Input.PadLost -= PauseFight;
        base.Release();
    }

    /// <summary>Asks whether the player really wants to give up the run.</summary>
    public void RequestGiveUp()
    {
        if (DataBase.Current.IsTutorialDungeon())
        {
            this.GetUIManager().ShowToast(RowText.GetText("CanNotLeaveTutorial"));
            return;
        }
        Close();
        this.GetUIManager().FindPopup<UIPopupMessageBox>()?
            .ShowConfirmCancel(IsKept ? "GiveUpDungeon" : "GiveUpSideRun", () => this.GetMode<DungeonMode>()?.GiveUpDungeon(), null).SuggestCancel();
    }

    private void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus)
            PauseFight();
    }

    // Pauses a fight when the game's window loses the focus or the game pad is disconnected, so that the hero cannot be hurt meanwhile.
    private void PauseFight()
    {
        if (this.GetMode<DungeonMode>() is { IsOver: false } mode && mode.GetRoomState() == RoomState.Start
            && !this.GetUIManager().HasOpenPopup())
            Open();
    }

    private void OnDashChanged(bool on)
    {
        Screen?.Joystick.SetDashSetting(on);
        ShowDash(on);
    }

    private void ShowDash(bool on)
    {
        slider_dash.IsInteractable = on;
        dashPace.Opacity = on ? 1 : 0.35f;
    }

    private void OnHandChanged(bool rightHanded)
    {
        if (rightHanded)
            Screen?.UseRightHandLayout();
        else
            Screen?.UseLeftHandLayout();
    }
}
