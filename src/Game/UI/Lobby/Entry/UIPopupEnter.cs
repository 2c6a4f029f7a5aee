using Engine.UI;
using Game.Play;
using Game.Play.Purchases;
using Game.Stats;
using Game.UI.Common;
using Game.UI.Lobby.Growth;
using Game.UI.Store.Funds;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Entry;

/// <summary>The popup from which the player enters a dungeon of the campaign. It shows how hard the dungeon is, and what would make the hero stronger.</summary>
public abstract class UIPopupEnter : UIPopup, IShowsPurchases
{
    public required Text dungeonNum;
    public required UIIcon goal;   // the sign that the map shows beside the dungeon, with words for it
    public required Text goalText;
    public required Text dungeonText;
    public required Text descText;   // a description of what is new in this dungeon
    public required UIThemaSelector themaSelector;
    public required UIDungeonCombatRate combatRate;
    public required UIGrowthStep growthStep;
    public required Entity dungeon2X;
    public required Button btnEnter;
    public required UICostButton btnQuick;
    public required UIWorldMapMove worldMapMove;
    public required Entity dungeonButtons;
    public required Entity goLock;
    public required UISideMenuFundDungeon fundDungeon;
    public required Entity startItems;   // the slots for items to buy for a run, hidden from players who have not cleared a dungeon

    private Action<int>? move;

    protected int DungeonId { get; private set; }

    protected override void Init()
    {
        base.Init();
        btnEnter.Clicked += Enter;
        btnQuick.OnClick += RunQuickly;
        worldMapMove.OnMove += dungeonId => move?.Invoke(dungeonId);
        CombatRate.OnChangeHandler += OnCombatRateChanged;
    }

    protected override void Release()
    {
        CombatRate.OnChangeHandler -= OnCombatRateChanged;
        base.Release();
    }

    public void OpenFor(int dungeonId)
    {
        Open();
        SetUp(dungeonId);
    }

    /// <summary>Opens the popup for a dungeon that is not where the hero is. The button then lets the hero fly there.</summary>
    public void OpenWithMove(int dungeonId, Action<int> onMove)
    {
        Open();
        SetUpWithMove(dungeonId, onMove);
    }

    public virtual void SetUp(int dungeonId)
    {
        DungeonId = dungeonId;
        worldMapMove.Close();
        dungeonButtons.SetActive(true);
        this.TeachOnce(Lesson.Entry);
        var data = DataBase.Current;
        var row = data.Tables.FindDungeon(dungeonId);
        dungeonNum.Content = RowText.GetWorldMapName(dungeonId);
        dungeonText.Content = RowText.GetDungeonName(dungeonId);
        goal.SetUp(row.DungeonType switch
        {
            DungeonType.Boss => "icon/skull",
            DungeonType.Scroll => "icon/quest",
            DungeonType.Helicopter => "icon/helicopter",
            _ => "icon/bridge",
        });
        goalText.SetLocalizedText($"Goal_{row.DungeonType}");
        descText.SetLocalizedText($"DungeonDesc_{dungeonId}");
        themaSelector.SetUp(row.DungeonSubType);
        themaSelector.ShowHost(dungeonId);
        dungeon2X.SetActive(RunBonus.IsReady(row));
        goLock.SetActive(TopDungeon < row.ConditionDungeon);
        startItems.SetActive(TopDungeon > 0);
        combatRate.SetUp(dungeonId);
        growthStep.SetUp(goLock.ActiveSelf ? 0 : dungeonId);
        ShowQuickRun();
        RefreshFund();
    }

    public void RefreshPurchases()
    {
        if (IsOpen())
            ShowQuickRun();
    }

    public void RefreshFund() => fundDungeon.SetUp();

    public void SetUpWithMove(int dungeonId, Action<int> onMove)
    {
        SetUp(dungeonId);
        worldMapMove.Open();
        dungeonButtons.SetActive(false);
        worldMapMove.SetUp(dungeonId);
        move = onMove;
    }

    // Updates the difficulty, as the player may have become stronger in another popup.
    private void OnCombatRateChanged(int before, int now)
    {
        if (IsOpen())
            combatRate.SetUp(DungeonId);
    }

    private void ShowQuickRun()
    {
        var top = DataBase.Current.Tables.FindDungeon(TopDungeon);
        var hasPass = DataBase.Current.GetStore().GetStoreVIP().HasQuickDungeon();
        btnQuick.Entity.SetActive(top.IsValid() && QuickRun.IsKnown && (hasPass || this.HasStore()));
        btnQuick.SetUp(top.CostItemId, top.Cost, disable: false);
        if (!hasPass)
            btnQuick.SetUpPass();
    }

    /// <summary>Starts the run. Dungeons of the campaign cost nothing.</summary>
    public void EnterDungeon(int dungeonId) => this.GetMode<LobbyMode>()?.EnterDungeon(dungeonId);

    /// <summary>Called before the run starts. A popup that has advice for the player overrides this, and starts the run after the advice.</summary>
    protected virtual void Advise(Action enter) => enter();

    private static int TopDungeon => DataBase.Current.GetRecord().GetRecord(RecordType.TopDungeon, 0);

    // A quick run always goes through the highest dungeon that was cleared, so the popup changes to that dungeon. One of the other world has its own popup.
    private void RunQuickly()
    {
        var (top, shown) = (DataBase.Current.Tables.FindDungeon(TopDungeon), DataBase.Current.Tables.FindDungeon(DungeonId));
        QuickRun.Offer(this, DataBase.Current.SelectedHero, top.Cost, () => SetUp((top.WorldType == shown.WorldType ? top : shown).Id));
    }

    private void Enter()
    {
        var condition = DataBase.Current.Tables.FindDungeon(DungeonId).ConditionDungeon;
        if (TopDungeon < condition)
            MustClear.Tell(this, condition);
        else
            Advise(() => EnterDungeon(DungeonId));
    }
}
