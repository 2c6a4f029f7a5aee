using Engine.UI;
using Game.Play;
using Game.Stats;
using Game.UI.Common;
using Game.UI.Lobby.Camp.Training;
using Game.UI.Lobby.Idle;
using Game.UI.Lobby.Missions;
using Game.UI.Quest.Attendance;
using Game.UI.Quest.Beginner;
using Game.UI.Quest.Book;

namespace Game.UI.Lobby.Growth;

/// <summary>The button that tells a player who is too weak for a dungeon the best way to get stronger now, and leads there.</summary>
public sealed class UIGrowthStep : UIObject
{
    private const float CheckSec = 1;

    public required Button button;
    public required Text text;

    private int dungeon;
    private GrowthStep step;
    private Pace check;

    /// <summary>Raised with the id of a dungeon where the player can win another star.</summary>
    public event Action<int>? StarChosen;

    protected override void Init()
    {
        button.Clicked += Go;
        button.Entity.SetActive(false);
    }

    // Checks again now and then, as the player may have followed the advice meanwhile.
    protected override void Tick(float deltaTime)
    {
        if (dungeon > 0 && check.IsDue(CheckSec))
            Show();
    }

    /// <param name="dungeonId">the dungeon that the player wants to enter; 0 if that is not possible</param>
    public void SetUp(int dungeonId)
    {
        dungeon = dungeonId;
        Show();
    }

    private void Show()
    {
        var next = FindNext(DataBase.Current.Tables.FindDungeonCombat(dungeon), this.GetCombatRate()?.CurrentCombatRate ?? 0);
        button.Entity.SetActive(next != GrowthStep.None);
        if (next == step)
            return;
        step = next;
        if (step != GrowthStep.None)
            text.SetLocalizedText($"Growth_{step}");
    }

    private GrowthStep FindNext(in RowDungeonCombat asked, int rate)
    {
        var next = rate < asked.RecommendCombat ? GrowthSteps.FindNext() : GrowthStep.None;
        // Making a detour to get stronger is only worth it for hard dungeons.
        var isWorthIt = next < GrowthStep.SideRuns || asked.GetCombatDifficult(rate) >= CombatDifficult.Hard;
        return isWorthIt && (next != GrowthStep.Stars || StarChosen != null) ? next : GrowthStep.None;   // stars are won from the map
    }

    // Takes the player where the advice leads. A popup opens above the dungeon's popup, a page replaces it.
    private void Go()
    {
        var views = this.GetUIManager();
        switch (step)
        {
            case GrowthStep.Train:
                views.FindPopup<UIPopupTraining>()?.Open();
                break;
            case GrowthStep.RaiseCamp:
                LeaveDoor()?.OpenBaseCampPage();
                break;
            case GrowthStep.Gear:
                LeaveDoor()?.OpenGearPage();
                break;
            case GrowthStep.Summon or GrowthStep.Gems:
                LeaveDoor()?.OpenSummonPage();
                break;
            case GrowthStep.Shop:
                LeaveDoor()?.OpenStorePage();
                break;
            case GrowthStep.Relics:
                LeaveDoor()?.OpenRelicPage();
                break;
            case GrowthStep.Quests:
                views.FindPopup<UIPopupQuest>()?.Open();
                break;
            case GrowthStep.Book:
                views.FindPopup<UIPopupBeginnerQuest>()?.OpenFor(DataBase.Current.GetRecord().GetRecord(RecordType.BeginnerQuestGroup, 1));
                break;
            case GrowthStep.MineCart:
                views.FindPopup<UIPopupIdleDungeon>()?.Open();
                break;
            case GrowthStep.SideRuns:
                views.FindPopup<UIPopupSpecialMission>()?.Open();
                break;
            case GrowthStep.Tower:
                LeaveDoor()?.OpenTowerPage();
                break;
            case GrowthStep.Stars:
                LeaveDoor();
                StarChosen?.Invoke(DataBase.Current.GetWorldMap().FindEasierStar());
                break;
            case GrowthStep.Tomorrow:
                views.FindPopup<UIPopupDailyAttendance>()?.Open();
                break;
        }
    }

    private LobbyMode? LeaveDoor()
    {
        this.GetUIManager().CloseAllPopups();
        return this.GetMode<LobbyMode>();
    }
}
