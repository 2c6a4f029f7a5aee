using System.Numerics;
using Engine.Drawing.Atlases;
using Engine.Drawing.InMemory;

namespace Engine.Drawing;

/// <summary>The part of a frame that goes into one picture, or into the window when there is no target.</summary>
internal readonly record struct Pass(CameraPicture? Target, Color? Background, int FirstRun, int EndRun);

/// <summary>
/// Draws the world through its cameras and the interface above it into a <see cref="Batch"/>, which the window sends to the graphics card.
/// Without a window nothing is drawn unless a tool takes a picture.
/// </summary>
public sealed class Painter
{
    private const int LightMapShrinking = 4;   // light is soft, so a small light map is enough
    private const float StandingShare = 0.35f;   // how much of the darkness on the ground also falls on furniture that stands there

    /// <summary>The colour on a light map that leaves the ground as it is; brighter ones make it shine.</summary>
    internal static readonly Color Plain = new(0.5f, 0.5f, 0.5f);

    private readonly Screen screen;
    private readonly FrameTimes times;
    private readonly SpareTime spareTime;
    private readonly DrawingList renderers = new();
    private readonly List<Pass> passes = [];
    private readonly List<Renderer> broken = [];
    private readonly List<(Sprite Sprite, bool IsInterface)> expected = [];
    private readonly HashSet<object> covering = [];
    private readonly Batch batch;
    private bool isScattered;   // whether small pictures lie on several pages and should be gathered on one
    private int sequence;
    private string? failure;

    internal Painter(Background background, Screen screen, FrameTimes times, SpareTime spareTime)
    {
        (this.screen, this.times, this.spareTime, DrawsAhead) = (screen, times, spareTime, background.HasThreads);
        Atlas = new Atlas(background) { HasTime = () => spareTime.IsLeft };
        batch = new Batch(Atlas);
    }

    /// <summary>Draws the interface in screen units, above everything.</summary>
    public Action<Batch>? DrawInterface { get; set; }

    /// <summary>The camera that shows the game in the window: of those without a target the one with the lowest depth.</summary>
    public Camera? MainCamera
    {
        get
        {
            Camera? main = null;
            foreach (var camera in Cameras)
            {
                if (camera.Target == null && (main == null || camera.Depth < main.Depth))
                    main = camera;
            }
            return main;
        }
    }

    /// <summary>Whether sprites are drawn as soon as a renderer or view has them, even before they are visible.</summary>
    internal bool DrawsAhead { get; set; }

    /// <summary>Whether a view hides the whole world.</summary>
    public bool IsCovered => covering.Count > 0;

    internal Atlas Atlas { get; }

    internal Batch Batch => batch;

    internal List<Camera> Cameras { get; } = [];

    internal List<LightSource> Lights { get; } = [];

    internal List<AmbientLight> AmbientLights { get; } = [];

    internal List<Whirl> Whirls { get; } = [];

    internal IReadOnlyList<Pass> Passes => passes;

    /// <summary>
    /// Waits until all sprites that renderers and views hold are drawn, but no longer than a few seconds. Scenes stay covered until then,
    /// so that no frame of the game has to wait for them.
    /// </summary>
    internal Task WhenReady()
    {
        const double Longest = 3;
        return DrawsAhead ? Wait.Until(() => expected.Count == 0 && Atlas.IsReady, Longest) : Task.CompletedTask;
    }

    /// <summary>Draws the current picture without a window, with every sprite at its exact size.</summary>
    public Pixels TakePicture()
    {
        Atlas.IsExact = true;
        Paint();
        return SoftwareCard.Draw(this, screen.PixelWidth, screen.PixelHeight);
    }

    /// <summary>Draws, in the background, a sprite that a renderer or view holds and may soon show.</summary>
    internal void Expect(Sprite? sprite, bool isInterface = false)
    {
        if (DrawsAhead && sprite is { Images: { IsAnyReady: false, IsBroken: false, Order: null } })
            expected.Add((sprite, isInterface));
    }

    /// <summary>
    /// Tells whether this view hides the whole world. While one does, frames leave out sprites that are not drawn yet instead of waiting for them.
    /// </summary>
    public void SetCover(object view, bool covers)
    {
        if (covers && !IsCovered)
            isScattered = !Atlas.TryGather();
        if (covers)
            covering.Add(view);
        else
            covering.Remove(view);
        spareTime.IsInSight = !IsCovered;
    }

    /// <summary>Draws a part of the interface without showing it, so that its letters are ready when it opens and its sprites are on their way.</summary>
    internal void DrawUnseen(Action<Batch> draw)
    {
        batch.Clear();
        (Atlas.IsPatient, var wasPatient) = (DrawsAhead, Atlas.IsPatient);
        SetInterfaceView();
        draw(batch);
        Atlas.IsPatient = wasPatient;
    }

    internal int NextSequence() => sequence++;

    internal void Add(Renderer renderer)
    {
        renderer.Sequence = NextSequence();
        renderers.Add(renderer);
    }

    internal void Remove(Renderer renderer) => renderers.Remove(renderer);

    /// <summary>Collects everything that the window has to show in this frame.</summary>
    internal void Paint()
    {
        Atlas.NextFrame();
        if (isScattered && IsCovered)
            isScattered = !Atlas.TryGather();
        times.Mark(FramePart.Sprites);
        renderers.Sort();
        Cameras.Sort(static (one, other) => one.Target != null == (other.Target != null)
            ? one.Depth.CompareTo(other.Depth)
            : one.Target != null ? -1 : 1);   // cameras that draw into a picture come first, because other cameras and views may show it
        PaintOnce();
        times.Mark(FramePart.Collecting);
        for (var round = 0; Atlas.IsAnythingMissing && round < 3; round++)
        {
            Atlas.DrawMissing();
            times.Mark(FramePart.Sprites);
            PaintOnce();
            times.Mark(FramePart.Collecting);
        }
        spareTime.HasPicture |= batch.QuadCount > 0;
        foreach (var renderer in broken)
            renderer.Enabled = false;
        broken.Clear();
        DrawAhead();
    }

    private void DrawAhead()
    {
        if (expected.Count == 0)
            return;
        var interfaceScale = screen.PixelsPerUnit;
        var worldScale = MainCamera is { } camera ? RestScale(camera, screen.PixelHeight) : interfaceScale;
        foreach (var (sprite, isInterface) in expected)
            Atlas.Expect(sprite, isInterface ? interfaceScale : worldScale);
        expected.Clear();
    }

    private static float RestScale(Camera camera, int pixelHeight) =>
        pixelHeight / (2 * camera.RestSize) * SpriteRenderer.UnitSize;

    private void PaintOnce()
    {
        batch.Clear();
        passes.Clear();
        foreach (var camera in Cameras)
        {
            Atlas.IsPatient = DrawsAhead && camera.Target == null && IsCovered;
            PaintCamera(camera);
        }
        Atlas.IsPatient = false;
        var start = batch.RunCount;
        SetInterfaceView();
        PaintInterface();
        if (batch.HidesAll)
            passes.RemoveAll(static pass => pass.Target == null);   // the interface hides the whole world
        passes.Add(new Pass(null, MainCamera == null || batch.HidesAll ? Color.Black : null, start, batch.RunCount));
    }

    private void SetInterfaceView()
    {
        var scale = screen.PixelsPerUnit;
        batch.SetView(new Matrix3x2(scale, 0, 0, -scale, 0, screen.PixelHeight), scale, screen.SafeArea);
    }

    private void PaintInterface()
    {
        try
        {
            DrawInterface?.Invoke(batch);
        }
        catch (Exception exception)
        {
            if (failure != exception.Message)
                Log.Error("A part of the interface cannot be drawn", exception);   // logged once, not in every frame
            failure = exception.Message;
        }
    }

    private void PaintCamera(Camera camera)
    {
        var (width, height) = camera.Target is { } target ? (target.Width, target.Height) : (screen.PixelWidth, screen.PixelHeight);
        var view = camera.View;
        var ambient = FindAmbientLight(view);
        var lightMap = ambient == null ? null : PaintLights(camera, ambient, view, width, height);
        var start = batch.RunCount;
        batch.SetView(camera.ToPixels(width, height), RestScale(camera, height), view);
        batch.SetWhirls(Whirls);
        for (var i = 0; i < renderers.Count; i++)
        {
            var renderer = renderers[i];
            if (lightMap != null && (renderer.Group?.Layer ?? renderer.Layer) > SortingLayer.Ground)
            {
                batch.Draw(lightMap, Matrix3x2.Identity, view, Color.White, null, Blend.Multiplied);
                lightMap = null;
            }
            if (!renderer.FindBounds().Overlaps(view))
                continue;
            renderer.Light = renderer.IsLit && ambient != null ? LightAt(ambient, renderer.SortingPlace) : Color.White;
            batch.IsBending = batch.HasWhirls && renderer.IsBent;
            Draw(renderer);
            batch.IsBending = false;
        }
        if (lightMap != null)
            batch.Draw(lightMap, Matrix3x2.Identity, view, Color.White, null, Blend.Multiplied);
        passes.Add(new Pass(camera.Target, camera.Background, start, batch.RunCount));
    }

    private AmbientLight? FindAmbientLight(in Rect view)
    {
        AmbientLight? ambient = null;
        foreach (var light in AmbientLights)
        {
            if (light.Holds(view.Center))
                ambient = light;
        }
        return ambient;
    }

    private Color LightAt(AmbientLight ambient, Vector3 place)
    {
        var color = ambient.Color;
        foreach (var light in Lights)
            color = Color.Lerp(color, light.Color.WithAlpha(1), light.Reach(new Vector2(place.X, place.Y)) * light.Color.A);
        return Color.Lerp(Color.White, color, StandingShare);
    }

    private CameraPicture PaintLights(Camera camera, AmbientLight ambient, in Rect view, int width, int height)
    {
        var lightMap = camera.FindLightMap(width / LightMapShrinking, height / LightMapShrinking);
        var start = batch.RunCount;
        batch.SetView(camera.ToPixels(lightMap.Width, lightMap.Height), RestScale(camera, lightMap.Height), view);
        foreach (var light in Lights)
            light.Draw(batch, view);
        if (ambient.Edge is { } edge)
            batch.Draw(edge, Matrix3x2.Identity, view, Color.White);
        passes.Add(new Pass(lightMap, ambient.Color * Plain, start, batch.RunCount));
        return lightMap;
    }

    private void Draw(Renderer renderer)
    {
        try
        {
            renderer.Draw(batch);
        }
        catch (Exception exception)
        {
            if (broken.Contains(renderer))
                return;   // already logged, as a frame may be painted twice
            Log.Error($"{renderer.GetType().Name} on {renderer.Entity.Name} is switched off, it cannot be drawn", exception);
            broken.Add(renderer);
        }
    }
}
