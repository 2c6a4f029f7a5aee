using System.Globalization;
using System.Numerics;
using Engine.Tweens;
using Engine.UI;
using Game.Play;
using Game.UI.Common;
using Game.UI.Gear.Heroes;
using Game.UI.Items;
using Game.UI.Store.Funds;
using Game.UI.Widgets;

namespace Game.UI.Tower;

/// <summary>The page of the tower, with the player's best floor of this season and the entrance.</summary>
[InLobby]
public sealed class UIPageLobbyRoguelike : UIPage
{
    private const float RestSec = 0.5f;
    private const float FloorSec = 0.2f;
    private const float CheerSec = 0.25f;

    private static readonly int[] rewards = [10100, 10200, 10300, 10400, 10500];

    public required UISideMenuFundRoguelike fundRoguelike;
    public required UIPlayer player;
    public required Text remainTime;
    public required Text txtTopRecord;
    public required Text remainTimeKey;
    public Element[] floorRects = [];   // the tower's entrance, and then each floor
    public Entity[] dark = [];          // covers each floor until the hero has reached it
    public required Element rectCursor;
    public required Element rectPlayer;
    public required Figure hero;
    public required UIIcon heroIcon;
    public List<UIItem> rewardItem = [];
    public required Button btnEnter;
    public required Button btnInfo;

    private DateTime shownSeason;
    private Tween cursorSequence;

    private static DataBase Data => DataBase.Current;

    private static ScheduleInfoDataWrapper Season => Data.GetSchedule().GetSchedule(ScheduleDataId.Roguelike);

    protected override void Init()
    {
        base.Init();
        ViewOrder.Raise(this, ViewOrder.Backdrop);
        btnEnter.Clicked += OnEnterClicked;
        btnInfo.Clicked += OnInfoClicked;
        Entity.Add(new ClockWatch(ShowTimes));
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        cursorSequence.Kill();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        this.TeachOnce(Lesson.Tower);
    }

    protected override void Fill() => SetUp();

    public void SetUp()
    {
        shownSeason = Season.GetAt();
        ShowTimes();
        player.SetUp();
        RefreshFund();
        var row = Data.Tables.FindHeroNew(Data.SelectedHero);
        heroIcon.SetUp(row.Illust);
        hero.Sprite = Icons.GetIcon(row.Illust);
        var topRecord = Data.GetRecord().GetRecord(RecordType.TopRoguelike, 0);
        txtTopRecord.Content = topRecord.ToString(NumberFormat.Culture);
        PlayFloorCursor(topRecord);
    }

    public void RefreshFund() => fundRoguelike.SetUp();

    /// <summary>Lets the hero run up to the best floor, and lights each floor on the way.</summary>
    public void PlayFloorCursor(int topRecord)
    {
        cursorSequence.Kill();
        rectCursor.Transform.LocalScale = rectPlayer.Transform.LocalScale = Vector3.One;
        for (var i = 0; i < Math.Min(rewards.Length, rewardItem.Count); i++)
            rewardItem[i].SetUp(rewards[i], 1);
        for (var i = 0; i < dark.Length; i++)
            dark[i].SetActive(i > 0);
        SetCursorY(GetFloorY(0));
        if (topRecord < 1 || floorRects.Length == 0)
            return;
        cursorSequence = Tween.Sequence().Interval(RestSec);
        for (var floor = 1; floor <= Math.Min(topRecord, floorRects.Length - 1); floor++)
        {
            var reached = floor;
            cursorSequence
                .Append(Tween.Value(() => rectCursor.AnchoredPosition.Y, SetCursorY, GetFloorY(floor), FloorSec).Ease(Ease.OutQuad))
                .Join(Tween.PunchScale(rectPlayer.Transform, new(0.2f, -0.2f, 0), FloorSec, vibrations: 1, elasticity: 0))
                .Call(() => Light(reached));
        }
        cursorSequence.OnCompleted(OnCursorArrived);
    }

    public float GetFloorY(int floor) => floor >= 0 && floor < floorRects.Length ? floorRects[floor].AnchoredPosition.Y : 0;

    public void SetCursorY(float y) => rectCursor.AnchoredPosition = rectCursor.AnchoredPosition with { Y = y };

    private void Light(int floor)
    {
        if (floor <= dark.Length)
            dark[floor - 1].SetActive(false);
    }

    private void OnCursorArrived()
    {
        rectCursor.Transform.LocalScale = Vector3.One;
        cursorSequence = Tween.PunchScale(rectPlayer.Transform, new(0.3f, 0.3f, 0), CheerSec);
    }

    private void ShowTimes()
    {
        if (Season.GetAt() != shownSeason)
            SetUp();   // a new season has begun while the page was open
        var seconds = Season.IsUnset() ? 0 : Season.GetRemainSeconds();
        remainTime.Entity.SetActive(seconds >= 1);
        remainTime.Content = NumberFormat.FormatDurationInt(seconds);
        var refill = Data.GetSchedule().GetSchedule(ScheduleDataId.SubDungeonKey);
        if (!refill.IsUnset())
            remainTimeKey.Content = NumberFormat.FormatDurationInt(refill.GetRemainSeconds());
    }

    private void OnInfoClicked() => this.GetUIManager().FindPopup<UIPopupRoguelikeInfo>()?.Open();

    private void OnEnterClicked()
    {
        Runtime.Current.Settings.Delete(StoredNotes.Landing);   // a side run by helicopter has left it, and nobody lands in the tower
        Data.StartRoguelikeRun();
        this.GetGameFramework()?.EnterDungeon();
        var tower = Data.Tables.FindRow<RowDungeon>(row => row.IsRoguelike());
        this.GetTracking()?.LogProgressionStart(new ContentsParam("Roguelike", tower.Id.ToString(CultureInfo.InvariantCulture)));
    }
}
