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

    /// <summary>Raised with the id of a dungeon in which the player can still win a star.</summary>
    public event Action<int>? StarChosen;

    protected override void Init()
    {
        button.Clicked += Go;
        button.Entity.SetActive(false);
    }

    // Updates the advice every second, as the player may have followed it.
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
        // Advice that costs more time, such as playing side runs, is only given if the dungeon is hard for the player.
        var isWorthIt = next < GrowthStep.SideRuns || asked.GetCombatDifficult(rate) >= CombatDifficult.Hard;
        // If nobody listens to StarChosen, the button cannot lead to the dungeon with the star.
        return isWorthIt && (next != GrowthStep.Stars || StarChosen != null) ? next : GrowthStep.None;
    }

    // Leads the player to the place where the advice can be followed. If that is a page, the popup of the dungeon closes.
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
