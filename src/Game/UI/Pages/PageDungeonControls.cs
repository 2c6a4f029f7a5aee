using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Play;
using Game.UI.Battle;
using Game.UI.Battle.Weapons;

namespace Game.UI.Pages;

/// <summary>Connects the screen of a run with the hero of one room visit: his controls, and what he reports.</summary>
internal sealed class PageDungeonControls
{
    private const int WalkLesson = 2;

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
        BindMovingWeapon();
        BindFixedWeapon();
        BindThrowWeapon();
        hero.CallHit += OnHeroHit;
    }

    public void Release()
    {
        screen.Joystick.OnDirection -= Steer;
        screen.Joystick.OnPress -= OnFirstJoystickPress;
        screen.Joystick.OnDoubleTap -= DashTo;
        Disconnect(screen.leftHand);
        Disconnect(screen.rightHand);
        screen.Potion.OnUse -= mode.UsePotion;
        UnbindMovingWeapon();
        UnbindFixedWeapon();
        UnbindThrowWeapon();
        hero.CallHit -= OnHeroHit;
    }

    public void BindMovingWeapon() => weapons.BindMoving(hero.GetMovingWeapon());

    public void UnbindMovingWeapon() => weapons.UnbindMoving(hero.GetMovingWeapon());

    public void BindFixedWeapon() => weapons.BindFixed(hero.GetFixedWeapon());

    public void UnbindFixedWeapon() => weapons.UnbindFixed(hero.GetFixedWeapon());

    public void BindThrowWeapon()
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

    public void UnbindThrowWeapon()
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
        hand.DashButton.OnDash += hero.Dash;
        hand.ThrowButton.OnThrow += hero.Throw;
        hero.OnDash += hand.DashButton.StartCooldown;
        hero.OnDashCount += hand.DashButton.SetUp;
        screen.Joystick.OnDirection += hand.DashButton.SetArrow;
    }

    private void Disconnect(UIGameButtons hand)
    {
        hand.DashButton.OnDash -= hero.Dash;
        hand.ThrowButton.OnThrow -= hero.Throw;
        hero.OnDash -= hand.DashButton.StartCooldown;
        hero.OnDashCount -= hand.DashButton.SetUp;
        screen.Joystick.OnDirection -= hand.DashButton.SetArrow;
    }

    private void Steer(Vector2 direction)
    {
        hero.SetMoveInput(new Vector3(direction, 0));
        if (direction != Vector2.Zero)
            Guide.HideGuides(WalkLesson);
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

    private void OnHeroHit(ACharacter character) => screen.ScreenHit.Hit();
}
