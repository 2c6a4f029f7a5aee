using Game.Fights.Characters;
using Game.Play;
using Game.UI.Gear.Heroes;
using Game.UI.Lobby.Camp.Bubbles;
using Game.UI.Lobby.Probes;
using Game.UI.Store.Funds;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Camp;

/// <summary>The page of the camp, with a bubble for each building.</summary>
[InLobby]
public sealed class UIPageLobbyBaseCamp : UIPage
{
    public required UIBubbleBaseCamp uiBaseCamp;
    public required UIBubbleTraining uiTraining;
    public required UIBubbleArmory uiArmory;
    public required UIBubbleRelic uiRelic;
    public required UIBubbleFortune uiFortune;
    public required UINextDungeonBubble uiNextDungeon;
    public required UIBubbleBaseCampHero uiBubbleHero;
    public required UIPlayer player;
    public required UIProbe uiProbePrefab;
    public required UISideMenuFundBaseCampLevel fundBaseCamp;

    private ABone? finder;

    public UIBubbleBaseCampHero BubbleHero => uiBubbleHero;

    private Cells<UIProbe> Probes => field ??= new(uiProbePrefab);

    protected override void Init()
    {
        base.Init();
        uiProbePrefab.Close();
        uiBubbleHero.Close();
        Entity.Add(new SaveWatch(SetUp));
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        TrackingEvents.LogNumberedStep(this.GetTracking(), "basecamp:open");
        this.GetTracking()?.LogEvent(new EventParam(IsUnique: true, "FirstBaseCamp"));
    }

    protected override void Fill() => SetUp();

    protected override void Tick(float deltaTime)
    {
        if (this.GetMode<LobbyMode>()?.BaseCamp?.Finder is var found && found == finder)
            return;
        finder = found;
        if (found == null)
        {
            uiBubbleHero.Close();
            return;
        }
        uiBubbleHero.Open();
        uiBubbleHero.SetUp(found);
    }

    /// <summary>Shows a row for each probe (an expedition of heroes) that is under way or has come back.</summary>
    public void RefreshProbes()
    {
        Probes.Clear();
        foreach (var probe in DataBase.Current.GetWorldMap().GetProbes().Where(probe => probe.IsStarted()))
            Probes.Add().SetUp(probe.GetId());
    }

    public void RefreshFund() => fundBaseCamp.SetUp();

    public void SetUp()
    {
        player.SetUp();
        RefreshProbes();
        RefreshFund();
        if (this.GetMode<LobbyMode>()?.BaseCamp is not { } camp)
            return;
        uiBaseCamp.SetUp(camp.operationRank);
        uiTraining.SetUp(camp.training);
        uiRelic.SetUp(camp.relic);
        uiRelic.Entity.SetActive(IsBuilt(camp.relic));
        uiFortune.SetUp(camp.fortune);
        uiFortune.Entity.SetActive(IsBuilt(camp.fortune));
        uiArmory.SetUp(camp.armory);
        uiArmory.Entity.SetActive(IsBuilt(camp.armory));
        uiNextDungeon.SetUp(camp.gate.uiNode);
        uiNextDungeon.Entity.SetActive(camp.gate.IsOpen);

        static bool IsBuilt(ABone place) => place.Entity.Parent!.ActiveSelf;
    }
}
