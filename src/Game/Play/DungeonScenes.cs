using Engine.UI;
using Game.Play.CutScenes;
using Game.Sound;
using Game.UI.Battle;
using Game.UI.Battle.Weapons;
using Game.UI.Battle.Wheels;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Onboarding;
using Game.UI.Quest;
using Game.UI.Results;
using Game.UI.Rooms;
using Game.UI.Settings;
using Game.UI.Start;
using Game.UI.Store;
using Game.UI.Trials;

namespace Game.Play;

/// <summary>What a run has around its rooms: its sounds, and its views in the order in which they lie on each other.</summary>
public static class DungeonScenes
{
    public const string Stage = "Scenes/Dungeon";
    public const string Views = "Scenes/DungeonUI";

    private const int PageOrder = -2;
    private const int WorldOrder = -1;   // cards and buttons over the world are pressed before the stick takes hold

    public static void Register()
    {
        Runtime.Current.Assets.AddScene(Stage, BuildStage);
        Runtime.Current.Assets.AddScene(Views, BuildViews);
    }

    private static void BuildStage(Scene scene)
    {
        scene.Add(SoundKit.BuildDungeonSound().Entity);
        scene.Add(CutSceneKit.Build().Entity);
    }

    private static IEnumerable<Entity> BuildViews()
    {
        yield return WithOrder(View<UIPageDungeon>(), PageOrder);
        yield return WithOrder(View<HUD>(), WorldOrder);
        yield return WithOrder(BuildRoomViews(), WorldOrder);
        yield return View<UIPageDungeonReward>();
        yield return View<UIPageAreaDungeonReward>();
        yield return View<UIPageSubDungeonReward>();
        yield return View<UIPageRoguelikeDungeonReward>();
        yield return View<UITutorialWeapon>();
        yield return View<UITutorialFixedWeapon>();
        yield return View<UIRouletteWeapon>();
        yield return View<UIStageToast>();
        yield return View<UIDungeonOnboarding>();
        yield return View<UIPopupEntranceHard>();
        yield return View<UIPopupEntranceTrial>();
        yield return View<UIPopupTrialInfo>();
        yield return View<UIPopupTrialConfirm>();
        yield return View<UIPopupDungeonKeyInfo>();
        yield return View<UIPopupInventory>();
        yield return View<UIPopupRewardPistol>();
        yield return View<UIPopupDynamicQuest>();
        yield return View<UIPopupGuideQuest>();
        yield return View<UIPopupSettingDungeon>();
        yield return View<UIPopupAdConfirm>();
        yield return View<UIPopupConflictData>();
        yield return View<UIPopupMessageBox>();
        yield return View<UIPopupSession>();
        yield return View<UIItemBubble>();
        yield return View<UITutorial>();
        yield return View<UIBlocking>();
        yield return View<UIWaitNetwork>();
    }

    /// <summary>The buttons and gauges that hang on something in the room.</summary>
    private static Entity BuildRoomViews()
    {
        var views = new Entity("RoomViews");
        views.Add(new Canvas());
        Add<UIFixedWeaponMagazine>();
        Add<UINext>();
        Add<UIClear>();
        Add<UISave>();
        Add<UIHealth>();
        Add<UITrialClear>();
        Add<UINpc>();
        return views;

        void Add<T>()
            where T : Component => View<T>().SetParent(views, keepWorldPlace: false);
    }

    private static Entity View<T>()
        where T : Component => Runtime.Current.Layouts.Build<T>().Entity;

    private static Entity WithOrder(Entity view, int order)
    {
        view.Get<Canvas>()!.Order = order;
        return view;
    }
}
