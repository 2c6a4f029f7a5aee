using Engine.Tweens;
using Engine.UI;
using Game.Stats;
using Game.UI.Widgets;

namespace Game.UI.Gear.Heroes;

/// <summary>An ability that a hero or weapon gets with a certain star.</summary>
public sealed class UIAbility : UIObject
{
    private const string None = "None";
    private const float PopSec = 0.35f;

    public required Text nowStat;
    public required Entity @lock;
    public UIItemStar? star;
    public Button? info;
    public required Entity upEffect;

    private int feverId;

    public int StarCount { get; private set; }

    protected override void Init()
    {
        if (info != null)
            info.Clicked += OnInfoClick;
    }

    /// <summary>
    /// Shows what a star brings, or closes the line if it brings nothing. If every star brings the same, only the first line is shown, and says so.
    /// </summary>
    public void SetUp(int id, int starCount, bool isLock)
    {
        StarCount = starCount;
        var tables = DataBase.Current.Tables;
        var all = AbilityQueries.GetStarAbilities(tables, id, int.MaxValue).Where(row => row.Star > 0).ToList();
        var rows = all.FindAll(row => row.Star == starCount);
        var isSame = all.Count > 1 && all.TrueForAll(row => (row.Name, row.Value) == (all[0].Name, all[0].Value));
        if (rows.Count == 0 || (isSame && starCount > 1))
        {
            Close();
            return;
        }
        Open();
        var gain = RowText.Join(rows.Select(row => BonusText.Describe(row)));
        nowStat.Content = isSame ? RowText.GetText("Ability_EachStar", gain) : gain;
        @lock.SetActive(isLock);
        upEffect.SetActive(false);
        star?.SetStar(isSame ? 0 : starCount);
        if (info == null)
            return;
        var fever = rows.Exists(row => row.SecondaryType == StatsSecondaryType.Fever) ? tables.FindFeverNew(id, starCount) : default;
        feverId = fever.Id;
        info.Entity.SetActive(fever.IsValid() && fever.Video != None);
    }

    /// <summary>Highlights the ability with an effect, after the star that brings it was bought.</summary>
    public void RestartAnimation()
    {
        upEffect.SetActive(true);
        Tween.PunchScale(Transform, new(0.1f, 0.1f, 0), PopSec, vibrations: 2).OnEnded(() => upEffect.SetActive(false));
    }

    private void OnInfoClick()
    {
        if (this.GetUIManager().FindPopup<UIPopupFeverInfo>() is not { } popup)
            return;
        popup.Open();
        popup.SetUp(feverId, StarCount);
    }
}
