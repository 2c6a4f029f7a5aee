using Game.Fights;
using Game.Fights.Characters;
using Game.Rooms.Guides;
using Game.UI.Battle.Wheels;
using Game.UI.Common;
using Game.UI.Rooms;

namespace Game.Rooms.People;

/// <summary>The mechanic with his weapon wheel, which can be turned once in each room.</summary>
public sealed class ANpc : SceneObject, IRoomSetupable, IRoomClearListener, IWayOut
{
    private const int LessonStage = 2;

    public bool notRoomCondition;   // whether the mechanic is there before the room is cleared
    public int npcId;
    public required ABone speechBone;
    public required ATrigger triggerInteraction;

    private UINpc? talkView;

    /// <summary>In the first room of a stage the arrow points to the mechanic until the hero has turned his wheel.</summary>
    public bool IsWayOut => Stage.GetCurrentRoom().GetRoomType() == RoomType.Start && Stage.GetNpc().IsAvailable();

    public string Sign => "icon/wheel";

    private static StageDataWrapper Stage => DataBase.Current.GetDungeon().GetStage();

    protected override void Init()
    {
        triggerInteraction.Entity.SetActive(false);
        triggerInteraction.Entered += _ => OnEnterArea();
        triggerInteraction.Exited += _ => OnExitArea();
    }

    public Task RoomSetup()
    {
        Show(notRoomCondition);
        return Task.CompletedTask;
    }

    public void OnRoomClear()
    {
        if (!notRoomCondition)
            Show(true);
    }

    protected override void Release()
    {
        CloseView();
        base.Release();
    }

    private void Show(bool isShown)
    {
        Entity.SetActive(isShown);
        triggerInteraction.Entity.SetActive(isShown);
    }

    private void OnEnterArea()
    {
        if (!Stage.GetNpc().IsAvailable() || this.GetUIManager().FindObject<UINpc>() is not { } view)
            return;
        talkView = view;
        view.SetUp(speechBone, this.GetPlayer()?.GetFixedWeapon() != null ? "Ingame_WPEnhance" : "Goblin_MainWeapon");
        view.OnRoulette = OpenRoulette;
        view.Open();
        if (Stage.GetStage() == LessonStage)
            this.TeachOnce(Lesson.WheelAgain);
    }

    private void OnExitArea() => CloseView();

    private void CloseView()
    {
        talkView?.Close();
        talkView = null;
    }

    private void OpenRoulette()
    {
        if (this.GetUIManager().FindObject<UIRouletteWeapon>() is not { } wheel)
            return;
        CloseView();
        Stage.GetNpc().MarkUsed();
        wheel.Open();
        wheel.OnCompleted += OnRouletteDone;
    }

    private void OnRouletteDone() => triggerInteraction.Entity.SetActive(false);
}
