using System.Numerics;
using Engine.Input;
using Engine.Tweens;
using Engine.UI;
using Game.Fights.Characters;
using Game.Sound;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Battle.Weapons;

/// <summary>
/// The button that makes the hero dash as soon as it is touched. Shows how many dashes are left, and when the next one
/// comes back.
/// </summary>
public sealed class UIDashButton : UIObject
{
    private const int Hints = 3;
    private const int RunsWithHints = 4;

    private static int dashHintCount;

    public required Text textCount;
    public required UIWaiting waiting;
    public required Element arrow;
    public required Entity ani;
    public required Button button;

    private readonly Cooldown cooldown;
    private readonly Cooldown refusal = new();
    private int count;
    private double lockEnd;
    private Color countColor;

    public UIDashButton() => cooldown = new Cooldown(EndCooldown, ShowCooldown);

    public event Action? OnDash;

    public bool CanDash => count >= 1 && Runtime.Current.Clock.RealTime >= lockEnd;

    protected override void Init()
    {
        button.Entity.Get<AButtonClickSound>()?.Enabled = false;   // the hero's dash has a sound of its own, so the usual click is switched off
        button.WentDown += OnPointerPressed;
        SetArrow(Vector2.UnitX);
        if (DataBase.HasLoaded)
            dashHintCount = DataBase.Current.GetRecord().GetRecord(RecordType.EnterDungeon, 0) < RunsWithHints ? Hints : 0;
    }

    protected override void Release()
    {
        cooldown.Stop();
        refusal.Stop();
        base.Release();
    }

    /// <summary>Shows how many dashes are left. The button is hidden until the player has learnt to dash.</summary>
    public void SetUp(int dashCount)
    {
        count = dashCount;
        textCount.Content = Digits.Of(dashCount);
        Entity.SetActive(DataBase.Current.GetTutorial().IsCompleted(Lesson.Dash));
    }

    /// <param name="cooldownSec">time until a dash comes back</param>
    /// <param name="lockSec">time until the next dash can begin</param>
    public void StartCooldown(float cooldownSec, float lockSec)
    {
        lockEnd = Runtime.Current.Clock.RealTime + lockSec;
        cooldown.Start(cooldownSec);
    }

    /// <summary>Tells the player, who has tried to dash, that no dash is left.</summary>
    public void Refuse()
    {
        const float ShakeSec = 0.3f;
        if (refusal.IsRunning)
            return;
        refusal.Start(ShakeSec, () => textCount.Color = countColor);
        (countColor, textCount.Color) = (textCount.Color, CostColors.CannotPay);
        Tween.Shake(ani.Transform, new Vector3(9, 0, 0), ShakeSec);
    }

    public void SetArrow(Vector2 direction) => ArrowAround.Turn(arrow, Entity, direction);

    private void OnPointerPressed()
    {
        OnDash?.Invoke();
        if (Runtime.Current.Input.LastUsed != InputDevice.Touch)
            return;   // the hint below explains how to dash on a touch screen
        if (dashHintCount < 1 || this.GetUIManager().FindPage<UIPageDungeon>()?.Joystick.HasDashSetting() != false)
            return;
        this.GetUIManager().ShowToast(RowText.GetText("Tutorial_Dash"));
        dashHintCount--;
    }

    private void EndCooldown() => waiting.Finish();

    private void ShowCooldown(float elapsed, float duration) => waiting.SetGauge(elapsed / duration);
}
