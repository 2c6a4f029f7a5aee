using System.Numerics;
using Game.Cameras;
using Game.Play;
using Game.UI.Battle;
using Game.UI.Battle.Weapons;

namespace Game.Rooms.Vehicles;

/// <summary>A fight from the air: the hero gets into the helicopter, and the stick steers it.</summary>
public sealed class PageHelicopter : PageActivity
{
    private const float FlyingZoom = 1.5f;

    private WeaponViews? weapons;
    private bool isConnected;

    public AHelicopterPlayer? Helicopter { get; private set; }

    public Vector3 HelicopterPosition => Helicopter?.Transform.Position ?? Vector3.Zero;

    private UIPageDungeon? PlayScreen => this.GetUIManager().FindPage<UIPageDungeon>();

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        PlayScreen?.Close();
        Helicopter = Runtime.Current.Scenes.Find<AHelicopterPlayer>();
        if (this.GetMode<DungeonMode>() is not { Player: { } hero } mode || Helicopter is not { } helicopter)
            return;
        await helicopter.SetUp(DataBase.Current.GetDungeon().GetStage().GetDungeon());
        await helicopter.Boarding(hero);
        if (!helicopter.Exists())
            return;
        await helicopter.TakeOff();
        if (Runtime.Current.Scenes.Find<ACameraFocus>() is { } focus)
            await focus.Focus();
        if (IsFinished())
            return;
        Connect(helicopter);
        this.GetGameCamera()?.SetTarget(helicopter);
        mode.StartRoom();
        helicopter.Unfreeze();
        this.GetGameCamera()?.SetZoomTarget(FlyingZoom);
    }

    protected override void OnUpdate(float deltaTime) { }

    protected override Task OnLeave()
    {
        this.GetGameCamera()?.SetZoomTarget(1);
        if (Helicopter.Exists())
        {
            Disconnect(Helicopter);
            Helicopter.Freeze();
            Helicopter.FlyAway();
        }
        Helicopter = null;
        return Task.CompletedTask;
    }

    private void Connect(AHelicopterPlayer helicopter)
    {
        if (PlayScreen is not { } screen)
            return;
        screen.Open();
        screen.HideHands();
        screen.Joystick.OnDirection += helicopter.SetMoveInput;
        weapons = new WeaponViews(screen);
        weapons.BindFixedWeapon(helicopter.GetWeapon(AHelicopterPlayer.FixedWeaponIndex));
        weapons.BindMovingWeapon(helicopter.GetWeapon(AHelicopterPlayer.MovingWeaponIndex));
        isConnected = true;
    }

    private void Disconnect(AHelicopterPlayer helicopter)
    {
        if (!isConnected || PlayScreen is not { } screen)
            return;
        isConnected = false;
        screen.Joystick.OnDirection -= helicopter.SetMoveInput;
        weapons?.UnbindFixedWeapon(helicopter.GetWeapon(AHelicopterPlayer.FixedWeaponIndex));
        weapons?.UnbindMovingWeapon(helicopter.GetWeapon(AHelicopterPlayer.MovingWeaponIndex));
    }
}
