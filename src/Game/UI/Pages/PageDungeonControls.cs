using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Play;
using Game.UI.Battle;
using Game.UI.Battle.Weapons;
using Game.UI.Common;

namespace Game.UI.Pages;

/// <summary>
/// Connects the screen of a run with the hero during one visit to a room: the controls steer the hero, and the screen shows the hero's weapons, health and
/// gauges.
/// </summary>
internal sealed class PageDungeonControls
{
    private static readonly int[] slots = [APlayer.MovingWeaponIndex, APlayer.FixedWeaponIndex, APlayer.ThrowWeaponIndex];

    private readonly DungeonMode mode;
    private readonly UIPageDungeon screen;
    private readonly APlayer hero;
    private readonly WeaponViews weapons;

    public PageDungeonControls(DungeonMode mode, UIPageDungeon screen, APlayer hero)
    {
        (this.mode, this.screen, this.hero) = (mode, screen, hero);
        weapons = new WeaponViews(screen);
        screen.Joystick.OnDirection += Steer;
        screen.Joystick.OnPress += OnFirstJoystickPress;
        screen.Joystick.OnDoubleTap += DashTo;
        Connect(screen.leftHand);
        Connect(screen.rightHand);
        screen.Potion.OnUse += mode.UsePotion;
        screen.Potion.SetUp(ItemIds.Potion);
        foreach (var slot in slots)
            Bind(slot);
        if (hero.Fever.HasGauge)
        {
            screen.FeverGauge.Open();
            screen.FeverGauge.SetValue(hero.Fever.GetGaugeRatio());
            hero.Fever.OnGauge += screen.FeverGauge.SetValue;
        }
        hero.OnTired += OnTired;
        hero.CallHit += OnHeroHit;
        hero.CallDead += OnHeroDead;
    }

    public void Release()
    {
        screen.Joystick.OnDirection -= Steer;
        screen.Joystick.OnPress -= OnFirstJoystickPress;
        screen.Joystick.OnDoubleTap -= DashTo;
        Disconnect(screen.leftHand);
        Disconnect(screen.rightHand);
        screen.Potion.OnUse -= mode.UsePotion;
        foreach (var slot in slots)
            Unbind(slot);
        hero.Fever.OnGauge -= screen.FeverGauge.SetValue;
        hero.OnTired -= OnTired;
        hero.CallHit -= OnHeroHit;
        hero.CallDead -= OnHeroDead;
    }

    /// <summary>Connects the hero's weapon in this slot with the screen, which then shows its ammunition.</summary>
    public void Bind(int slot)
    {
        switch (slot)
        {
            case APlayer.MovingWeaponIndex:
                weapons.BindMovingWeapon(hero.GetMovingWeapon());
                break;
            case APlayer.FixedWeaponIndex:
                weapons.BindFixedWeapon(hero.GetFixedWeapon());
                break;
            case APlayer.ThrowWeaponIndex:
                BindThrowWeapon();
                break;
        }
    }

    /// <summary>Disconnects the weapon of this slot from the screen. Has to happen before the hero drops the weapon.</summary>
    public void Unbind(int slot)
    {
        switch (slot)
        {
            case APlayer.MovingWeaponIndex:
                weapons.UnbindMovingWeapon(hero.GetMovingWeapon());
                break;
            case APlayer.FixedWeaponIndex:
                weapons.UnbindFixedWeapon(hero.GetFixedWeapon());
                break;
            case APlayer.ThrowWeaponIndex:
                UnbindThrowWeapon();
                break;
        }
    }

    private void BindThrowWeapon()
    {
        var weapon = hero.GetThrowWeapon();
        foreach (var button in ThrowButtons)
        {
            if (weapon == null)
            {
                button.Close();
                continue;
            }
            weapon.OnReload += button.StartReload;
            weapon.OnUpdateAmmo += button.RefreshCount;
            hero.OnThrowDirection += button.SetArrow;
            button.SetUp(weapon.GetId(), weapon.GetLevel());
            button.Open();
        }
        weapon?.NotifyAmmo();
    }

    private void UnbindThrowWeapon()
    {
        if (hero.GetThrowWeapon() is not { } weapon)
            return;
        foreach (var button in ThrowButtons)
        {
            weapon.OnReload -= button.StartReload;
            weapon.OnUpdateAmmo -= button.RefreshCount;
            hero.OnThrowDirection -= button.SetArrow;
        }
    }

    private UIThrowButton[] ThrowButtons => [screen.leftHand.ThrowButton, screen.rightHand.ThrowButton];

    private void Connect(UIGameButtons hand)
    {
        hand.DashButton.OnDash += Dash;
        hand.ThrowButton.OnThrow += hero.Throw;
        hero.OnTired += hand.DashButton.Refuse;
        hero.OnDash += hand.DashButton.StartCooldown;
        hero.OnDashCount += hand.DashButton.SetUp;
        screen.Joystick.OnDirection += hand.DashButton.SetArrow;
    }

    private void Disconnect(UIGameButtons hand)
    {
        hand.DashButton.OnDash -= Dash;
        hand.ThrowButton.OnThrow -= hero.Throw;
        hero.OnTired -= hand.DashButton.Refuse;
        hero.OnDash -= hand.DashButton.StartCooldown;
        hero.OnDashCount -= hand.DashButton.SetUp;
        screen.Joystick.OnDirection -= hand.DashButton.SetArrow;
    }

    private void Steer(Vector2 direction)
    {
        hero.SetMoveInput(new Vector3(direction, 0));
        if (direction != Vector2.Zero)
            Guide.HideGuides(Lesson.Walk);
    }

    private void Dash()
    {
        screen.Joystick.Follow();   // a direction that was pressed together with the dash counts for it
        hero.Dash();
    }

    private void DashTo(Vector2 direction)
    {
        if (!DataBase.Current.IsTutorialDungeon())
            hero.Dash(new Vector3(direction, 0));
    }

    private void OnFirstJoystickPress(Vector2 place)
    {
        screen.Joystick.OnPress -= OnFirstJoystickPress;
        mode.GetTracking()?.LogStep("tuto:joystic");
    }

    // Tells the player that the hero cannot dash yet. Not during a fight, when nobody reads and the message would hide bullets.
    private void OnTired()
    {
        if (mode.GetRoomState() != RoomState.Start)
            mode.GetUIManager().ShowToast(RowText.GetText("CanNotDash"));
    }

    private void OnHeroHit(ACharacter character)
    {
        if (!hero.HasDodged)
            screen.ScreenHit.Hit();
    }

    // After a defeat, explains what the player can do. Not in stages with a fixed layout, where the hero is meant to lose.
    private void OnHeroDead(ACharacter character)
    {
        var stage = DataBase.Current.GetDungeon().GetStage();
        var entries = DataBase.Current.GetRecord().GetRecord(RecordType.EnterDungeon, 0);
        if (mode.IsOver && FixedStages.Current.FindStage(stage.GetDungeon(), stage.GetStage(), entries) == null)
            mode.TeachOnce(Lesson.Defeat);
    }
}
