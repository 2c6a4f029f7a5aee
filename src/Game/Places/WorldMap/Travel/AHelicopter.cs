using System.Numerics;
using Engine.Drawing;
using Game.Cameras;

namespace Game.Places.WorldMap.Travel;

/// <summary>The helicopter that carries the hero from place to place in a shallow arc. It has a rope on which the hero slides down.</summary>
public sealed class AHelicopter : SceneObject
{
    private const int RoutePoints = 10;
    private const float RopeDropSec = 0.75f;
    private const float RideSec = 1.5f;

    public required Entity model;   // the picture, which is mirrored to face the direction of the flight
    public required Entity root;   // everything that is above the ground: helicopter and rope, but not the shadow
    public required ARope rope;
    public LineRenderer? lineRenderer;

    /// <summary>How high the helicopter flies above its usual arc, in units.</summary>
    public float HoverHeight { get; set; }

    /// <summary>The part of a flight that is done in a second: with 0.5 a flight takes two seconds.</summary>
    public float Speed { get; set; } = 1;

    public bool IsMoving { get; private set; }

    /// <summary>Whether the camera follows the flight, from the view at the start to the view at the destination.</summary>
    public bool FollowCamera { get; set; }

    /// <summary>Whether the part of the way that is still ahead is drawn on the map.</summary>
    public bool DrawPath { get; set; }

    protected override void Init() => rope.Entity.SetActive(false);

    protected override void OnDisabled()
    {
        IsMoving = false;   // a flight that was broken off must not block the next one
        base.OnDisabled();
    }

    public void Show()
    {
        Entity.SetActive(true);
        rope.ResetRope();
    }

    public void Hide() => Entity.SetActive(false);

    public Vector3 GetRootPosition() => root.Transform.Position;

    /// <summary>Flies from one place to another. During another flight it does nothing, and does not call back either.</summary>
    public async Task MoveTo(Vector3 from, Vector3 to, float height, Action? callback)
    {
        if (IsMoving)
            return;
        IsMoving = true;
        Face(to.X - from.X);
        Place(from, to, height, 0);
        await Wait.NextFrame(GetCancellationToken());
        for (var progress = 0f; progress < 1;)
        {
            progress = Math.Clamp(progress + (Runtime.Current.Clock.FrameTime * Speed), 0, 1);
            Place(from, to, height, progress);
            ShowRoute(from, to, height, progress);
            await Wait.NextFrame(GetCancellationToken());
        }
        lineRenderer?.Clear();
        IsMoving = false;
        callback?.Invoke();
    }

    public async Task RopeDrop(Action? callback)
    {
        rope.Entity.SetActive(true);
        rope.StartDeploy();
        await Wait.Seconds(RopeDropSec, GetCancellationToken());
        callback?.Invoke();
    }

    public async Task HeroClimb(Entity hero, Action? callback)
    {
        rope.AttachAndClimb(hero);
        await Wait.Seconds(RideSec, GetCancellationToken());
        callback?.Invoke();
    }

    public async Task HeroDescend(Entity hero, Action? callback)
    {
        rope.AttachAndDescend(hero, 0);
        await Wait.Seconds(RideSec, GetCancellationToken());
        callback?.Invoke();
    }

    private static float ArcHeight(float height, float progress) => 4 * height * progress * (1 - progress);

    private void Face(float way)
    {
        var scale = model.Transform.LocalScale;
        if (way != 0)
            model.Transform.LocalScale = new Vector3(way < 0 ? -MathF.Abs(scale.X) : MathF.Abs(scale.X), scale.Y, scale.Z);
    }

    private void Place(Vector3 from, Vector3 to, float height, float progress)
    {
        Transform.Position = Vector3.Lerp(from, to, progress);
        root.Transform.LocalPosition = new Vector3(0, ArcHeight(height, progress) + HoverHeight, 0);
        if (FollowCamera && Entity.GetInParents<AWorldMap>() is { } map)
            this.GetGameCamera()?.FocusWorld(Vector3.Lerp(map.FindView(from), map.FindView(to), progress));
    }

    private void ShowRoute(Vector3 from, Vector3 to, float height, float progress)
    {
        if (!DrawPath || lineRenderer == null)
            return;
        lineRenderer.Clear();
        for (var i = 1; i <= RoutePoints; i++)
        {
            var ahead = progress + (i * (1 - progress) / RoutePoints);
            lineRenderer.Add(Vector3.Lerp(from, to, Math.Clamp(ahead, 0, 1)) + new Vector3(0, ArcHeight(height, ahead), 0));
        }
    }
}
