using System.Numerics;
using AutoPlayer;
using Engine.Drawing;
using Engine.UI;
using Game.Cameras;
using Game.Fights.Characters.Monsters;
using Game.Start;
using Game.Start.Practice;
using Game.UI.Common;
using Sdk.Ads.House.Commercials;

namespace GalleryProgram;

/// <summary>Runs the game without a window, to show a single thing.</summary>
internal sealed class Stage : IDisposable
{
    private const int MostFrames = 20 * 60;   // the longest wait for something to appear

    private static readonly Color ground = Color.Parse("#837aa8");

    private readonly Runtime runtime;
    private readonly Order order;

    public Stage(Order order)
    {
        this.order = order;
        runtime = new Runtime(new RuntimeOptions { HasFonts = true, RandomSeed = 1, CacheFolder = Order.HomeFolder });
        runtime.Screen.SetWindow(order.Width, order.Height);
        runtime.Layouts.ShowsExamples = true;
        GameAssets.Register(() => RunPlace.Of(order.Dungeon), order.PracticeMap);
        if (order.PracticeMap is { } map && !runtime.Assets.HasScene(map))
            throw new ArgumentException($"There is no room '{map}'");
        foreach (var name in Commercial.Names())
            runtime.Assets.AddTemplate("commercials/" + name, () => Commercial.Build(name).Entity);
        runtime.Scenes.Persistent.Add(new Entity("SceneLoader")).Add(new SceneLoader());
        runtime.Scenes.Persistent.Add(new Entity("Framework")).Add(new StillFramework());
        Words.Use(runtime, order.Language);
        runtime.Step(1 / 60.0);
    }

    /// <summary>The names to show. A name that ends with a star stands for all that begin with it.</summary>
    public static List<string> FindNames(Order order)
    {
        if (!order.Names.Exists(name => name.EndsWith('*')))
            return order.Names;
        using var stage = new Stage(order);
        var assets = stage.runtime.Assets;
        // Designs are shown as a part of their room.
        var scenes = assets.SceneKeys.Where(static key => !key.EndsWith("/design", StringComparison.Ordinal));
        List<string> all = [.. scenes, .. stage.runtime.Layouts.Names, .. Samples.Names, .. assets.TemplateKeys, .. stage.runtime.Sprites.Names()];
        return [.. order.Names.SelectMany(Expand).Distinct()];

        IEnumerable<string> Expand(string name) => !name.EndsWith('*') ? [name]
            : all.Where(one => one.StartsWith(name[..^1], StringComparison.Ordinal)).Order(StringComparer.Ordinal);
    }

    /// <summary>The pictures by the second at which they were taken; none when there is nothing with that name.</summary>
    public List<(double Second, Pixels Pixels)> Show(string name)
    {
        if (runtime.Assets.HasScene(name))
            ShowScene(name);
        else if (runtime.Layouts.Has(name.Split('/')[0]))
            ShowView(name);
        else if (runtime.Assets.TryBuild(name) is { } thing)
            runtime.Scenes.Persistent.Add(thing);
        else if (runtime.Sprites.Find(name) is { } sprite)
            runtime.Scenes.Persistent.Add(new Entity(name)).Add(new SpriteRenderer { Sprite = sprite });
        else
            return [];
        var start = order.BeginsWithAttack ? 0 : order.Seconds;
        runtime.Step(start);
        for (var wait = 0; wait < MostFrames && order.BeginsWithAttack && !runtime.Scenes.FindAll<AMonster>().Exists(static monster => monster.Model?.IsInState("Attack") == true); wait++)
            runtime.Step(1 / 60.0);
        if (runtime.Painter.MainCamera == null)
            AddCamera();
        var pictures = new List<(double, Pixels)> { (start, TakePicture()) };
        while (pictures.Count < order.Frames)
        {
            runtime.Step(order.Every);
            pictures.Add((start + (pictures.Count * order.Every), TakePicture()));
        }
        return pictures;
    }

    /// <summary>What stands above the pictures: the name of the monster whose fight they show, and what the album says of it.</summary>
    public string FindTitle(string name) =>
        runtime.Scenes.FindAll<APracticeRoom>() is [{ Setup.Monsters: [var monster] }] ? $"{RowText.GetText($"MonsterName_{monster}")}: {RowText.GetText($"MonsterDesc_{monster}")}" : name;

    public void Dispose() => runtime.Dispose();

    private Pixels TakePicture()
    {
        var whole = runtime.Painter.TakePicture();
        return order.Zoom > 1 ? whole.CutMiddle((int)(whole.Width / order.Zoom), (int)(whole.Height / order.Zoom)) : whole;
    }

    private void ShowScene(string name)
    {
        runtime.Run(runtime.Scenes.Load(name));
        if (runtime.Assets.HasScene(name + "/design"))   // the things in a room have a scene of their own
            runtime.Run(runtime.Scenes.Load(name + "/design"));
    }

    private void ShowView(string name)
    {
        var view = runtime.Layouts.Build(name.Split('/')[0]);
        if (view.Get<Canvas>() != null)
        {
            if (view.Get<UIPopup>() != null)
                runtime.Scenes.Persistent.Add(runtime.Layouts.Build(nameof(UITutorial)));   // some popups ask it to explain them
            runtime.Scenes.Persistent.Add(view);
        }
        else
        {
            // A widget, which is normally part of another view, is shown alone in the middle.
            var canvas = runtime.Scenes.Persistent.Add(new Entity("Canvas"));
            canvas.Add(new Canvas());
            view.SetParent(canvas, keepWorldPlace: false);
            view.Transform.Position = new Vector3(runtime.Screen.Width / 2, runtime.Screen.Height / 2, 0);
        }
        runtime.Step(1 / 60.0);   // pages and popups close themselves at first
        Samples.Show(name, view);
    }

    /// <summary>Adds a camera to scenes without one, near enough that everything just fits.</summary>
    private void AddCamera()
    {
        var renderers = runtime.Scenes.FindAll<Renderer>();
        if (renderers.Count == 0)
        {
            runtime.Scenes.Persistent.Add(new Entity("Camera")).Add(new Camera { Background = ground });
            return;
        }
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        var room = runtime.Scenes.Find<ACameraCollider>();   // the walls of a room continue far beyond the visible part
        foreach (var bounds in renderers.Select(renderer => renderer.Bounds).Where(bounds => bounds.Width > 0 && room == null))
            (min, max) = (Vector2.Min(min, bounds.Min), Vector2.Max(max, bounds.Max));
        var shown = room == null ? Rect.FromCorners(min, max) : Rect.Around(Vector2.Zero, new Vector2(room.sizeX, room.sizeY));
        var camera = new Entity("Camera");
        camera.Transform.Position = new Vector3(shown.Center, -10);
        camera.Add(new Camera
        {
            Background = ground,
            OrthographicSize = MathF.Max(shown.Height, shown.Width * order.Height / order.Width) * 0.55f,
        });
        runtime.Scenes.Persistent.Add(camera);
    }
}
