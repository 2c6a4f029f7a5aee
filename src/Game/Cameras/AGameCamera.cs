using System.Numerics;
using Engine.Drawing;
using Engine.Tweens;

namespace Game.Cameras;

/// <summary>
/// The game's camera. One camera rig at a time moves it. Zoom, recoil and shakes are added; the player can switch off the last two.
/// </summary>
public sealed class AGameCamera : GameCamera
{
    private const string ShakeKey = "CameraShake";
    private const float FullShakeWithin = 1;
    private const float NoShakeFrom = 5;

    public required DungeonCamera dungeonCamera;
    public required PlayerCamera playerCamera;
    public required FixedLobbyCamera fixedLobbyCamera;
    public required DefenceCamera defenceCamera;
    public required CutSceneCamera cutSceneCamera;
    public required BaseCampCamera baseCampCamera;
    public required WorldCamera worldCamera;
    public required Entity force;   // the entity that recoil moves, and the camera with it
    public required Entity shake;
    public required Entity rot;
    public required Camera rtCamera;   // takes the picture of the old room that fades out when the hero goes through a door

    /// <summary>The camera of a picture within a view. While it is on, the player hears what he sees there.</summary>
    public Camera? Inset { get; set; }

    private CameraUpdater? currentRig;
    private ACameraCollider? cameraCollider;
    private bool shakeByRig;
    private bool shakeOn;
    private Vector3 pushVelocity;
    private float pushSmoothTime = 0.1f;
    private Tween shakeSequence;
    private Action? endShake;
    private float zoomFrom = 1, zoomTo = 1, zoom = 1, zoomProgress = 1;
    private float tallness = 1;   // how tall the window was, compared with a wide one, when the camera's size was last fitted to it

    // The view that fades between rooms. Like the camera it stays when the mode changes, so it is not among the views of the mode.
    private static IRoomFade? Fade => Runtime.Current.Scenes.Find<IRoomFade>(includeInactive: true);

    protected override void Init()
    {
        base.Init();
        var settings = Runtime.Current.Settings;
        if (!settings.Has(ShakeKey))
            settings.SetInt(ShakeKey, 1);
        shakeOn = settings.GetInt(ShakeKey) == 1;
    }

    protected override void Tick(float deltaTime)
    {
        Runtime.Current.Sound.Listener = (Inset is { IsLive: true } inset ? inset.Transform : Transform).Position.Flat();
        if (tallness != CameraUpdater.Tallness)
        {
            tallness = CameraUpdater.Tallness;
            StopZoom();
            SetOrthographicSize(zoom * GetDefaultOrthographicSize());
        }
        if (hold)
            return;
        if (zoomProgress < 1)
        {
            zoomProgress = Math.Clamp(zoomProgress + deltaTime, 0, 1);
            zoom = zoomFrom + (zoomProgress * (zoomTo - zoomFrom));
            SetOrthographicSize(zoom * GetDefaultOrthographicSize());
        }
        currentRig?.UpdateCamera(deltaTime);
        if (force.Transform.LocalPosition != Vector3.Zero)
            force.Transform.LocalPosition = EaseBack(force.Transform.LocalPosition, deltaTime);
    }

    protected override void Release()
    {
        shakeSequence.Kill();
        base.Release();
    }

    /// <summary>Tall windows show almost the same width of a room as wide ones, and more above and below.</summary>
    public override float GetDefaultOrthographicSize() => base.GetDefaultOrthographicSize() * MathF.Sqrt(CameraUpdater.Tallness);

    public void UseDungeonCamera() => Use(dungeonCamera);

    public void UsePlayerCamera() => Use(playerCamera);

    public void UseDefenceCamera() => Use(defenceCamera);

    public void UseCutSceneCamera() => Use(cutSceneCamera);

    public void UseBaseCampCamera() => Use(baseCampCamera);

    /// <summary>Shows the world map around a place. The map may have a rectangle of its own that the camera cannot leave.</summary>
    public void UseWorldCamera(Vector3 focus, ACameraCollider? map = null)
    {
        worldCamera.Collider = map ?? GetCameraCollider();
        Use(worldCamera);
        FocusWorld(focus);
    }

    public void FocusWorld(Vector3 position) => worldCamera.FocusOn(position);

    /// <summary>
    /// Whether this rig still moves the camera. All rigs share the camera's position, so a rig that goes on after a change would
    /// never reach its goal.
    /// </summary>
    public bool IsMovedBy(CameraUpdater updater) => currentRig == updater;

    /// <summary>Moves over the world map to a place.</summary>
    public async Task ScrollTo(Vector3 position, float speed, Action? callback = null)
    {
        if (currentRig == worldCamera)
            await worldCamera.ScrollTo(position, speed);
        callback?.Invoke();
    }

    /// <summary>Moves the camera at once to where it would come to rest.</summary>
    public void Settle() => currentRig?.UpdateCamera(float.PositiveInfinity);

    /// <summary>Changes the zoom to a multiple of the usual size within a second.</summary>
    public void SetZoomTarget(float factor) => (zoomFrom, zoomTo, zoomProgress) = (zoom, factor, 0);

    public override void Push(Vector3 offset, float smoothTime)
    {
        if (!shakeByRig || !shakeOn)
            return;
        force.Transform.LocalPosition = offset.OnFloor();
        pushSmoothTime = smoothTime;
    }

    public override void ShakeAt(Vector3 source, float power)
    {
        if (!shakeByRig || !shakeOn)
            return;
        var distance = Vector3.Distance(Transform.Position, source);
        var strength = power * Math.Clamp((NoShakeFrom - distance) / (NoShakeFrom - FullShakeWithin), 0, 1);
        if (strength <= 0)
            return;
        shakeSequence.Kill();
        EndShake();
        shakeSequence = Tween.Shake(shake.Transform, new Vector3(strength, strength, 0), seconds: 0.2f, vibrations: 16, fades: false)
            .Unscaled()
            .OnEnded(endShake ??= EndShake);
    }

    /// <summary>Keeps a picture of the old room and darkens it, while <paramref name="onSwitch"/> brings the next room.</summary>
    public async Task DoorFade(DoorType door, Action onSwitch)
    {
        if (Fade is { } fade)
        {
            var screen = Runtime.Current.Screen;
            rtCamera.OrthographicSize = GetOrthographicSize();
            if (rtCamera.Target is not { } picture || picture.Width != screen.PixelWidth || picture.Height != screen.PixelHeight)
            {
                rtCamera.Target?.Dispose();
                rtCamera.Target = new CameraPicture(screen.PixelWidth, screen.PixelHeight);
            }
            rtCamera.Entity.SetActive(true);
            await Wait.EndOfFrame(GetCancellationToken());   // waits until this frame can be drawn: doors are noticed earlier, in its physics steps
            await Wait.NextFrame(GetCancellationToken());
            rtCamera.Entity.SetActive(false);
            fade.Darken(rtCamera.Target, door);
        }
        onSwitch();
    }

    /// <summary>Shows the next room.</summary>
    public void EndFade() => Fade?.Reveal();

    /// <summary>
    /// Whether a point is visible and keeps the given distances from the edges of the screen. The distances are parts of the screen's size, from 0 to 1.
    /// </summary>
    public bool IsInView(Vector3 point, float left, float right, float top, float bottom) =>
        GetViewCamera()?.WorldToViewport(point) is { } place
        && place.X >= left && place.X <= 1 - right && place.Y >= bottom && place.Y <= 1 - top;

    public bool IsPointerOverUI() => Runtime.Current.Interface.IsOver(Runtime.Current.Input.Primary.Position);

    public bool IsShakeOn() => shakeOn;

    public void SetShakeOn(bool on)
    {
        Runtime.Current.Settings.SetInt(ShakeKey, on ? 1 : 0);
        shakeOn = on;
    }

    public void SetCameraCollider(ACameraCollider? bounds) => cameraCollider = bounds;

    public ACameraCollider? GetCameraCollider() => cameraCollider.Exists() ? cameraCollider : null;

    private void EndShake() => shake.Transform.LocalPosition = Vector3.Zero;

    private void Use(CameraUpdater rig)
    {
        (currentRig, hold, shakeByRig) = (rig, false, rig == dungeonCamera);
        rig.SetUp();
    }

    // A critically damped spring: it returns as fast as possible without swinging past the middle.
    private Vector3 EaseBack(Vector3 offset, float deltaTime)
    {
        var speed = 2 / MathF.Max(0.0001f, pushSmoothTime);
        var way = speed * deltaTime;
        var decay = 1 / (1 + way + (0.48f * way * way) + (0.235f * way * way * way));
        var pull = (pushVelocity + (speed * offset)) * deltaTime;
        pushVelocity = (pushVelocity - (speed * pull)) * decay;
        var eased = (offset + pull) * decay;
        if (eased.LengthSquared() > 1e-8f)
            return eased;
        pushVelocity = Vector3.Zero;
        return Vector3.Zero;
    }
}
