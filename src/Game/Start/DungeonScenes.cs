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

/// <summary>Everything around the rooms of a run: sounds, pages, and the views that are marked as <see cref="InRunAttribute"/>.</summary>
public static class DungeonScenes
{
    private const int SignOrder = UIFade.BelowAll - 1;   // the numbers and bars above fighters belong to the room, so they darken with it
    private const int PageOrder = -2;
    private const int WorldOrder = -1;   // cards and buttons over the world are pressed before the joystick takes the touch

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

    /// <summary>The buttons and gauges that float above things in the room.</summary>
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
