using Engine.Tweens;
using Engine.UI;
using Game.Sound;

namespace Game.UI.Results;

/// <summary>The result of a run through a dungeon of the first world, with its stars.</summary>
[InRun]
public sealed class UIPageDungeonReward : MainResultPage
{
    private const float RecordDelay = 0.8f;   // the sign for a record appears after the stars

    public required UIStar uiStar;
    public required UIStarDetail uiStarDetail;
    public required Text starLimitSec;
    public required Entity record;

    protected override void Init()
    {
        base.Init();
        uiStar.StarFalls += () =>
        {
            if (uiStar.Entity.ActiveSelf)   // after a defeat the stars are hidden
                this.GetSoundManager()?.PlayCue(nameof(UIStar), "land");
        };
    }

    public void SetUp(int playSec)
    {
        var dungeonId = Run.GetStage().GetDungeon();
        starLimitSec.Content = NumberFormat.FormatDurationInt(DataBase.Current.Tables.FindStar(dungeonId).StarSec);
        var hasStars = !Run.IsSubDungeon() && !DataBase.Current.IsTutorialDungeon();
        uiStar.Entity.SetActive(hasStars && !Run.IsFailed());
        uiStarDetail.Entity.Parent!.SetActive(hasStars);   // the parent also contains the time limit, which only matters for the stars
        record.SetActive(false);
        Show(playSec);
        if (!hasStars)
            return;
        uiStar.SetUp(dungeonId);
        uiStarDetail.SetUp(dungeonId);
        if (dungeonId == Runtime.Current.Settings.GetInt(StoredNotes.NewStar))
            uiStar.PlayNewStar();
    }

    /// <summary>Tells the player that this was the fastest run through the dungeon so far.</summary>
    public void ShowRecord() => Tween.Sequence().Interval(RecordDelay).Call(() =>
    {
        if (record.Exists())
            record.SetActive(true);
    });
}
