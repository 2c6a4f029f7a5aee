using Game.Characters.Heroes;
using Game.UI.Battle;
using Game.UI.Gear;
using Game.UI.Gear.Heroes;
using Game.UI.Gear.Merging;
using Game.UI.Gear.Stats;
using Game.UI.Store;
using Game.UI.Store.Money;
using Game.UI.Store.Vip;
using Game.UI.Widgets;
using Game.UI.Lobby.Camp.Training;
using Game.UI.Lobby.Camp.Ranks;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Lobby.Camp;
using Game.UI.Lobby.Entry;
using Game.UI.Lobby.Idle;
using Game.UI.Lobby.Missions;
using Game.UI.Lobby.Shortcuts;
using Game.UI.Lobby.Tabs;
using Game.UI.Lobby.World;
using Game.UI.Mail;
using Game.UI.Onboarding;
using Game.UI.Quest;
using Game.UI.Quest.Attendance;
using Game.UI.Quest.Beginner;
using Game.UI.Quest.Book;
using Game.UI.Results.Quick;
using Game.UI.Settings;
using Game.UI.Start;
using Game.UI.Summons;
using Game.UI.Trials;

namespace Game.Play;

/// <summary>The views of the lobby, in the order in which they lie on each other.</summary>
public static class LobbyScenes
{
    public const string Views = "Scenes/LobbyUI";

    public static void Register() => Runtime.Current.Assets.AddScene(Views, Build);

    private static void Build(Scene scene)
    {
        scene.AddLater(static () => ARenderTexture.Build().Entity);
        FrameworkScene.AddView<UIPageLobbyWorld>(scene);
        FrameworkScene.AddView<UIPageLobbyBaseCamp>(scene);
        FrameworkScene.AddView<UIPageLobbyEquipNew>(scene);
        SummonViews.AddPages(scene);
        FrameworkScene.AddView<UIPageLobbyRoguelike>(scene);
        FrameworkScene.AddView<UILobbyTabGroup>(scene);
        FrameworkScene.AddView<UIPopupEnterDungeonNew>(scene);
        FrameworkScene.AddView<UIPopupEnterAreaDungeon>(scene);
        FrameworkScene.AddView<UIPopupRoguelikeInfo>(scene);
        FrameworkScene.AddView<UIPopupSpecialMission>(scene);
        FrameworkScene.AddView<UIPopupEnterSubDungeon>(scene);
        FrameworkScene.AddView<UIPopupEnterDungeon>(scene);
        FrameworkScene.AddView<UIQuickSubDungeonHelicopter>(scene);
        FrameworkScene.AddView<UIQuickSubDungeonBigPig>(scene);
        FrameworkScene.AddView<UIQuickSubDungeonTreasure>(scene);
        FrameworkScene.AddView<UIPopupCombatRateDungeon>(scene);
        FrameworkScene.AddView<UIPopupHeroDetail>(scene);
        FrameworkScene.AddView<UIPopupHero>(scene);
        FrameworkScene.AddView<UIPopupEquipment>(scene);
        FrameworkScene.AddView<UIPopupRelicNew>(scene);
        FrameworkScene.AddView<UIPopupStatsPrimaryInfo>(scene);
        FrameworkScene.AddView<UIPopupStatsSecondaryInfo>(scene);
        FrameworkScene.AddView<UIPopupCombatRate>(scene);
        FrameworkScene.AddView<UIPopupJobInfo>(scene);
        FrameworkScene.AddView<UIPopupHeroUpgradeInfo>(scene);
        FrameworkScene.AddView<UIPopupAcquireEquipInfo>(scene);
        FrameworkScene.AddView<UIPopupAcquireHeroInfo>(scene);
        FrameworkScene.AddView<UIPopupAcquireRelicInfo>(scene);
        FrameworkScene.AddView<UIPopupAcquireRuneInfo>(scene);
        FrameworkScene.AddView<UIPopupAcquireSubWeaponInfo>(scene);
        FrameworkScene.AddView<UIPopupRewardPistol>(scene);
        FrameworkScene.AddView<UIUpgradeHeroResult>(scene);
        FrameworkScene.AddView<UIEquipGradeUpAllResult>(scene);
        FrameworkScene.AddView<UIRuneGradeUpAllResult>(scene);
        FrameworkScene.AddView<UIPopupVIP>(scene);
        FrameworkScene.AddView<UIPopupCost>(scene);
        FrameworkScene.AddView<UIPopupBaseCamp>(scene);
        SummonViews.AddPopups(scene);
        FrameworkScene.AddView<UIPopupTraining>(scene);
        FrameworkScene.AddView<UITrainingWeaponResult>(scene);
        FrameworkScene.AddView<UIOperationRankLevelUp>(scene);
        FrameworkScene.AddView<UIPopupFeverInfo>(scene);
        FrameworkScene.AddView<UIPopupShotCut>(scene);
        FrameworkScene.AddView<UIPopupQuest>(scene);
        FrameworkScene.AddView<UIPopupBeginnerQuest>(scene);
        FrameworkScene.AddView<UIPopupDailyAttendance>(scene);
        FrameworkScene.AddView<UIPopupIdleDungeon>(scene);
        FrameworkScene.AddView<UIIdleDungeonAdReward>(scene);
        FrameworkScene.AddView<UIPopupGuideQuest>(scene);
        FrameworkScene.AddView<UIGuideQuestReward>(scene);
        FrameworkScene.AddView<UIPopupMailbox>(scene);
        FrameworkScene.AddView<UIPopupSetting>(scene);
        FrameworkScene.AddView<UIPopupLanguageSetting>(scene);
        FrameworkScene.AddView<UIPopupTestStore>(scene);
        FrameworkScene.AddView<UIPopupConflictData>(scene);
        FrameworkScene.AddView<UIPopupAdConfirm>(scene);
        FrameworkScene.AddView<UIPopupMessageBox>(scene);
        FrameworkScene.AddView<UIPopupSession>(scene);
        FrameworkScene.AddView<UIPopupDungeonKeyInfo>(scene);
        FrameworkScene.AddView<UICombatRateDiff>(scene);
        UIItemBubble.AddTo(scene);
        FrameworkScene.AddView<UIIAPReward>(scene);
        FrameworkScene.AddView<UIVipReward>(scene);
        FrameworkScene.AddView<UIAcquireItem>(scene);
        FrameworkScene.AddView<UIGrowthGuide>(scene);
        FrameworkScene.AddView<UILobbyOnboarding>(scene);
        FrameworkScene.AddView<UITutorial>(scene);
        FrameworkScene.AddView<UIBlocking>(scene);
        FrameworkScene.AddView<UIWaitNetwork>(scene);
    }
}
