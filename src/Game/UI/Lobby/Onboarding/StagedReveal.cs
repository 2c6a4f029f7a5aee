using Game.Fights;
using Game.Fights.Characters;
using Game.UI.Common;
using Game.UI.Lobby.Side;
using Game.UI.Lobby.Tabs;
using Game.UI.Lobby.World;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Onboarding;

/// <summary>
/// Shows a new player only part of the lobby. Each of the first four runs reveals one more part. The hero can enter the next dungeon when the player has used
/// the new part.
/// </summary>
internal sealed class StagedReveal(UILobbyOnboarding guide, UIPageLobbyWorld world, UILobbyTabGroup bar)
{
    private const float Small = 1.5f;
    private const float Large = 3;

    private readonly Entity enter = world.way;
    private readonly Entity summon = world.summonWeapon.Entity;
    private readonly Entity camp = bar.baseCampTab.Entity;
    private readonly Entity gear = bar.equipTab.Entity;
    private readonly Entity shop = bar.storeTab.Entity;
    private readonly Entity? quest = FindEntry<UISideMenuQuest>(world);
    private readonly Entity? book = FindEntry<UISideMenuBeginnerQuest>(world);
    private readonly Entity[] rest = [.. new[] { world.player.Entity, world.guideQuest.Entity }.Where(part => part.ActiveSelf)];
    private bool hasSpoken;

    private static DataBase Data => DataBase.Current;

    private static int Runs => Data.GetRecord().GetRecord(RecordType.EnterDungeon, 0);

    private static int Logins => Data.GetRecord().GetRecord(RecordType.Login, 0);

    /// <summary>Reveals what is due now. Returns whether the player has been told anything.</summary>
    public async Task<bool> Run()
    {
        if (Runs is >= 1 and <= 4)
            await ShowStage(Runs);
        if (Logins > 1 && !Knows(Lesson.Fortune) && Runs > 3 && Data.GetSchedule().GetSchedule(ScheduleDataId.FortuneOpenWait).IsPassed())
            await Tell(Lesson.WheelWaits);
        if (Logins > 2 && Knows(Lesson.Fortune) && !Knows(Lesson.Quest))
            await Tell(Lesson.QuestsWait, quest, Large, 203);
        return hasSpoken;
    }

    private static bool Knows(int lesson) => Data.GetTutorial().IsCompleted(lesson);

    private static Entity? FindEntry<T>(UIPageLobbyWorld world)
        where T : UIObject => world.sideMenuButtons.Entity.GetInChildren<T>(includeInactive: true)?.Entity;

    private async Task ShowStage(int run)
    {
        var blocking = guide.GetUIManager().FindObject<UIBlocking>();
        blocking?.Open();
        try
        {
            UITutorialHand.HideAll();
            SetActive(false, [enter, summon, camp, quest, gear, shop, .. rest]);
            await (run switch
            {
                1 => Onboarding1(),
                2 => Onboarding2(),
                3 => Onboarding3(),
                _ => Onboarding4(),
            });
        }
        finally
        {
            if (blocking.Exists())
                blocking.Close();
        }
    }

    // After the first run: the camp and, once the player has trained there, the way into a dungeon.
    private async Task Onboarding1()
    {
        if (!Knows(Lesson.Training))
        {
            await Tell(Lesson.Welcome, camp, Large, 1);
            UITutorialHand.Activate(UITutorialHand.Type.BaseCamp);
            return;
        }
        SetActive(true, camp, shop);
        await guide.Focus(enter, Small, 2);
        UITutorialHand.Activate(UITutorialHand.Type.Enter);
        Announce();
    }

    // After the second run: the summon of guns.
    private async Task Onboarding2()
    {
        SetActive(true, camp, shop);
        if (!Knows(Lesson.Summon))
        {
            await Tell(Lesson.FirstRank, summon, Small, 5);
            UITutorialHand.Activate(UITutorialHand.Type.Summon);
            return;
        }
        SetActive(true, summon, enter);
        Announce();
    }

    // After the third run: the gear, and then the quests.
    private async Task Onboarding3()
    {
        SetActive(true, camp, shop, summon);
        if (!Knows(Lesson.Companion))
        {
            await Tell(Lesson.FirstCompanion, gear, Large, 7);
            UITutorialHand.Activate(UITutorialHand.Type.Equip);
            return;
        }
        SetActive(true, gear);
        if (!Knows(Lesson.Quest))
        {
            await Tell(Lesson.TrainingGround, quest, Large, 3);
            UITutorialHand.Activate(UITutorialHand.Type.Quest);
            return;
        }
        SetActive(true, quest, enter);
        Announce();
    }

    // After the fourth run: everything else.
    private async Task Onboarding4()
    {
        SetActive(true, [camp, shop, quest, summon, enter, gear, .. rest]);
        if (!Knows(Lesson.BeginnerQuest))
            await Tell(Lesson.Book, book, Large, 204);
    }

    private async Task Tell(int lesson, Entity? revealed = null, float scale = 1, int label = 0)
    {
        hasSpoken = true;
        await guide.Say(lesson);
        if (revealed != null)
            await guide.Focus(revealed, scale, label);
    }

    // Shows a bubble above the hero that tells what the next run will unlock.
    private void Announce()
    {
        if (guide.GetPlayer()?.GetBone(BoneType.UIHp) is { } head)
            world.unlockDesc.SetUp(Runs, head);
    }

    private static void SetActive(bool isOn, params ReadOnlySpan<Entity?> parts)
    {
        foreach (var part in parts)
            part?.SetActive(isOn);
    }
}
