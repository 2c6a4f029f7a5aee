using System.Numerics;
using Engine.UI;
using Game.Play;
using Game.UI.Widgets;

namespace Game.UI.Summons;

/// <summary>
/// The page of a summon. Behind it monsters carry the drawn items through a hall, and the hero catches them. The page has the buttons that pay for a summon,
/// and shows the items that were caught.
/// </summary>
public abstract class UIPageSummon : UIPage, IShowsNews
{
    protected const int TenTimes = 10;

    public required UISummonLevel summonLevel;
    public required UICostButton summonButton;
    public required UICostButton summonButtonX10;
    public required Button closeButton;
    public required Entity x10;
    public required Entity ready;
    public required Entity finish;
    public List<UISummonItem> summons = [];

    private readonly HashSet<int> shownIds = [];
    private int summonIndex;

    /// <summary>True from the payment for a summon until the player can pay for the next.</summary>
    public bool IsBusy => Entity.ActiveSelf && !closeButton.Entity.ActiveSelf;

    protected static DataBase Data => DataBase.Current;

    protected LobbyMode? Mode => this.GetMode<LobbyMode>();

    protected ISummonPage? SummonPage => Mode?.GetCurrentPage() as ISummonPage;

    /// <summary>By how much the last summon multiplied its drops.</summary>
    protected int Multiply { get; set; }

    protected override void Init()
    {
        base.Init();
        foreach (var mark in (ReadOnlySpan<Entity>)[x10, ready, finish])
            mark.SetActive(false);
        closeButton.Clicked += () => Mode?.OpenWorldMapPage();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        CloseItems();
        ShowButtons(true);
        RefreshSummonButtons();
        summonLevel.SetUp();
        ready.SetActive(true);
        finish.SetActive(false);
        x10.SetActive(false);
    }

    public abstract void RefreshSummonButtons();

    /// <summary>Hides the items of the last summon, because the next one begins.</summary>
    public virtual void OnSummonStart()
    {
        summonLevel.HideLevelUpEffect();
        ShowButtons(false);
        ready.SetActive(false);
        finish.SetActive(false);
        CloseItems();
        shownIds.Clear();
        summonIndex = 0;
    }

    /// <summary>Shows an item whose carrier, a monster in the hall, was caught by the hero.</summary>
    /// <param name="item">what the carrier had</param>
    /// <param name="from">the place on the screen from which the item flies</param>
    public void Summon(Drop item, Vector3 from)
    {
        if (summonIndex < 0 || summonIndex >= summons.Count)
            return;
        var cell = summons[summonIndex++];
        var isFirst = shownIds.Add(item.Id);   // of several copies only the one that is seen first is new or can be levelled up
        SetUpItem(cell, item with { isNew = item.isNew && isFirst });
        if (!isFirst)
            cell.HideLevelUp();
        cell.Open();
        cell.FlyFrom(from);
    }

    /// <summary>Called when no monster with an item is left in the hall.</summary>
    public abstract void OnSummonFinish();

    protected abstract void SetUpItem(UISummonItem cell, in Drop item);

    protected virtual void ShowButtons(bool areShown)
    {
        foreach (var button in (ReadOnlySpan<Entity>)[summonButton.Entity, summonButtonX10.Entity, closeButton.Entity])
            button.SetActive(areShown);
    }

    /// <summary>The level of a summon, with the price of the next draw.</summary>
    protected static RowSummonLevel FindLevel(int summonId) => Data.GetLobby().GetSummon(summonId).GetLevel();

    private void CloseItems()
    {
        foreach (var item in summons)
            item.Close();
    }
}
