using Engine.UI;
using Game.Play;
using Game.Play.CutScenes;
using Game.Sound;
using Game.UI;
using Game.UI.Battle;
using Game.UI.Battle.Weapons;
using Game.UI.Items;
using Game.UI.Rooms;

namespace Game.Start;

/// <summary>What a run has around its rooms: its sounds, its pages, and the views that are marked as <see cref="InRunAttribute"/>.</summary>
public static class DungeonScenes
{
    private const int SignOrder = UIFade.BelowAll - 1;   // numbers and bars of the figures belong to the room
    private const int PageOrder = -2;
    private const int WorldOrder = -1;   // cards and buttons over the world are pressed before the stick takes hold

    public static void Register()
    {
        Runtime.Current.Assets.AddScene(DungeonMode.StageScene, BuildStage);
        Runtime.Current.Assets.AddScene(DungeonMode.ViewScene, BuildViews);
    }

    private static void BuildStage(Scene scene)
    {
        scene.Add(SoundKit.BuildDungeonSound().Entity);
        scene.AddLater(static () => CutSceneKit.Build().Entity);
    }

    private static void BuildViews(Scene scene)
    {
        AddOrdered(scene, Runtime.Current.Layouts.Build<UIPageDungeon>, PageOrder);
        var signs = new Entity("Signs");
        AddOrdered(scene, () => signs.Add(new Canvas()), SignOrder);
        AddOrdered(scene, () => BuildHud(signs).Entity.Add(new RoomTouches()), WorldOrder);
        AddOrdered(scene, () => BuildRoomViews().Entity.Add(new RoomTouches()), WorldOrder);
        UIItemBubble.AddTo(scene);
        FrameworkScene.AddViewsMarked<InRunAttribute>(scene);
    }

    private static HUD BuildHud(Entity signs)
    {
        var hud = Runtime.Current.Layouts.Build<HUD>();
        hud.damagePrefab?.Entity.SetParent(signs, keepWorldPlace: false);
        hud.hpBarPrefab?.Entity.SetParent(signs, keepWorldPlace: false);
        return hud;
    }

    /// <summary>The buttons and gauges that hang on something in the room.</summary>
    private static Canvas BuildRoomViews()
    {
        var views = new Entity("RoomViews");
        var canvas = views.Add(new Canvas());
        Add<UIFixedWeaponMagazine>();
        Add<UINext>();
        Add<UIClear>();
        Add<UISave>();
        Add<UIHealth>();
        Add<UITrialClear>();
        Add<UINpc>();
        return canvas;

        void Add<T>()
            where T : Component => Runtime.Current.Layouts.Build<T>().Entity.SetParent(views, keepWorldPlace: false);
    }

    private static void AddOrdered(Scene scene, Func<Component> build, int order) => scene.AddLater(() =>
    {
        var view = build().Entity;
        view.Get<Canvas>()!.Order = order;
        return view;
    });
}
