using Engine.UI;
using Game.UI.Lobby.Entry;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Missions;

/// <summary>The side runs (short dungeons) of one kind, one at a time. Arrows lead to easier and harder ones. The one that was shown last is shown first.</summary>
public sealed class UIPanelSubDungeonItem : UIObject
{
    public DungeonSubType _subType;
    public required Button enter;
    public required Button next;
    public required Button prev;
    public required Text nameText;
    public required Text areaText;
    public required UICurrency key;
    public required Entity ads;
    public required Entity goLock;
    public required Text lockText;
    public required Image den;

    private List<RowDungeon> rows = [];
    private int index;
    private RowDungeon shown;

    public DungeonSubType SubType => _subType;

    public RowDungeon CurrentRow => index < rows.Count ? rows[index] : default;

    private string IndexKey => $"{_subType}Index";

    protected override void Init()
    {
        Entity.Add(new ClockWatch(ShowFare));   // updated regularly, because quick runs use up tickets and passes add some while the list is open
        enter.Clicked += Click;
        next.Clicked += () => SetUp(index + 1);
        prev.Clicked += () => SetUp(index - 1);
        den.Sprite = Runtime.Current.Sprites.Find(_subType switch
        {
            DungeonSubType.Helicopter => "map/den-helicopter",
            DungeonSubType.Treasure => "map/den-treasure",
            _ => "map/den-pig",
        });
    }

    public void SetUp()
    {
        rows = SideRuns.FindOpen(_subType);
        if (rows.Count == 0)
            ShowLocked();
        else
            SetUp(Runtime.Current.Settings.GetInt(IndexKey, rows.Count - 1));
    }

    public void SetUp(int shownIndex)
    {
        index = Math.Clamp(shownIndex, 0, Math.Max(0, rows.Count - 1));
        prev.Entity.SetActive(index > 0);
        next.Entity.SetActive(index < rows.Count - 1);
        SetUp(CurrentRow);
        Runtime.Current.Settings.SetInt(IndexKey, index);
    }

    public void SetUp(RowDungeon row)
    {
        shown = row;
        areaText.Content = RowText.GetText("Area", $"{row.Area}");
        nameText.Content = RowText.GetDungeonName(row.Id);
        ShowFare();
        goLock.SetActive(false);
    }

    /// <summary>Shows the first side run of this kind as locked, with the camp's rank that unlocks it.</summary>
    public void ShowLocked()
    {
        var first = SideRuns.FindAll(_subType).FirstOrDefault();
        SetUp(first);
        goLock.SetActive(true);
        lockText.Content = RowText.GetUnlockLevelText(OperationRankUnlock.SubDungeon, first.Id);
        next.Entity.SetActive(false);
        prev.Entity.SetActive(false);
    }

    public void Click()
    {
        if (CurrentRow.IsValid())
            this.GetUIManager().FindPopup<UIPopupEnterSubDungeon>()?.OpenFor(CurrentRow.Id);
    }

    private void ShowFare()
    {
        key.SetUp(shown.CostItemId);
        var isAd = new SideRunFare(this, shown).IsAd;
        ads.SetActive(isAd);
        key.Entity.SetActive(!isAd);
    }
}
