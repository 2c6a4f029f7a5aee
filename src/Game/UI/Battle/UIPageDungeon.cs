using Engine.UI;
using Game.Fights;
using Game.Play;
using Game.UI.Battle.Minimap;
using Game.UI.Battle.Weapons;
using Game.UI.Quest;
using Game.UI.Rooms;

namespace Game.UI.Battle;

/// <summary>The screen of a run, with all controls and everything that the player has to know in a fight.</summary>
public sealed class UIPageDungeon : UIPage
{
    private const string RightHandKey = "RightHand";
    private const float BeatSec = 1;

    public required Button menuButton;
    public required UIGameButtons leftHand;
    public required UIGameButtons rightHand;
    public required UIGuideQuest guideQuest;
    public CanvasGroup[] panels = [];   // the panels that cover a part of the room and fade when something important is behind them

    private PanelVeil? veil;
    private PopupPause? pause;
    private bool isFlying;
    private double nextBeat;

    public UIWeaponSlot[] WeaponSlots { get; set; } = [];

    public required UIJoystick Joystick { get; set; }

    public required UIPotion Potion { get; set; }

    public required UIHeadShot HeadShot { get; set; }

    public required UIMinimap Minimap { get; set; }

    public required UITimer Timer { get; set; }

    public required UISpoils Spoils { get; set; }

    public required UIScreenHit ScreenHit { get; set; }

    public required UIBossHpBar BossHpBar { get; set; }

    public required UIHelicopterProgress HelicopterProgress { get; set; }

    public required UITreasurePig TreasurePig { get; set; }

    public required UIFeverGauge FeverGauge { get; set; }

    /// <summary>Sets the hero's next goal. Panels that cover it fade.</summary>
    public void SetGoal(SceneObject? goal) => veil!.Goal = goal;

    protected override void Init()
    {
        base.Init();
        menuButton.Clicked += OnMenuClicked;
        Runtime.Current.Interface.LetGoEarly += AskToHold;
        veil = new PanelVeil(this, [.. panels, Joystick.frame.Entity.GetOrAdd<CanvasGroup>()]);
        pause = new PopupPause(this);
        pause.Begin();
        this.GetMode<DungeonMode>()?.News.Prepared += Open;
    }

    protected override void Release()
    {
        pause?.Dispose();
        Runtime.Current.Interface.LetGoEarly -= AskToHold;
        base.Release();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        isFlying = false;
        ScreenHit.Entity.SetActive(false);
        menuButton.Entity.SetActive(!DataBase.Current.IsTutorialDungeon());   // the tutorial cannot be paused
        ShowHands(HasHandSetting());
    }

    protected override void Tick(float deltaTime)
    {
        veil!.Tick(deltaTime);
        var now = Runtime.Current.Clock.GameTime;
        if (now < nextBeat || this.GetPlayer()?.Sound is not { HasLoudHeart: true } sound)
            return;
        nextBeat = now + BeatSec;
        sound.PlayHeartbeat();
        ScreenHit.Beat();
    }

    public bool HasHandSetting() => Runtime.Current.Settings.Has(RightHandKey);

    /// <summary>Puts the joystick on the right side of the screen and the buttons on the left.</summary>
    public void UseRightHandLayout()
    {
        Runtime.Current.Settings.SetInt(RightHandKey, 1);
        ShowHands(rightHanded: true);
    }

    public void UseLeftHandLayout()
    {
        Runtime.Current.Settings.Delete(RightHandKey);
        ShowHands(rightHanded: false);
    }

    /// <summary>Hides the buttons for dash, grenade and potion while the hero flies, when they do nothing. They come back when the page opens again.</summary>
    public void HideHands()
    {
        isFlying = true;
        ShowHands(HasHandSetting());
        Potion.Refresh();
        guideQuest.Close();
    }

    public UIWeaponSlot? GetWeaponSlot(UIWeaponSlot.Type type) => Array.Find(WeaponSlots, slot => slot.slotType == type);

    public UIWeaponSlot? GetMovingWeaponSlot() => GetWeaponSlot(UIWeaponSlot.Type.MovingFire);

    public UIWeaponSlot? GetFixedWeaponSlot() => GetWeaponSlot(UIWeaponSlot.Type.FixedFire);

    private void AskToHold() => this.GetUIManager().ShowToast(RowText.GetText("HoldKey"));

    // Opens the pause menu. After the end of the run it stays closed, as it would only delay the result.
    private void OnMenuClicked()
    {
        if (this.GetMode<DungeonMode>()?.IsOver != true)
            this.GetUIManager().FindPopup<UIPopupSettingDungeon>()?.Open();
    }

    private void ShowHands(bool rightHanded)
    {
        leftHand.Entity.SetActive(!rightHanded && !isFlying);
        rightHand.Entity.SetActive(rightHanded && !isFlying);
        Joystick.UseRightArea = rightHanded;
    }
}
