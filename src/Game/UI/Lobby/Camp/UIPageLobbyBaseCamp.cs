using Game.UI.Lobby.Camp.Bubbles;
using Engine.UI;
using Game.Characters;
using Game.Play;
using Game.UI.Lobby.World;

namespace Game.UI.Lobby.Camp;

/// <summary>Lies over the camp, with a bubble for each building.</summary>
public sealed class UIPageLobbyBaseCamp : UIPage
{
    public required UIBubbleBaseCamp uiBaseCamp;
    public required UIBubbleTraining uiTraining;
    public required UIBubbleArmory uiArmory;
    public required UIBubbleRelic uiRelic;
    public Element? uiFortune;
    public required UIBubbleBaseCampHero uiBubbleHero;
    public required UIPlayer player;
    public required UIProbe uiProbePrefab;
    public Element? fundBaseCamp;

    public UIBubbleBaseCampHero BubbleHero => uiBubbleHero;

    protected override void Init()
    {
        base.Init();
        uiProbePrefab.Close();
        uiBubbleHero.Close();
        // These come with what they open.
        foreach (var later in (ReadOnlySpan<Element?>)[uiFortune, fundBaseCamp])
            later?.Entity.SetActive(false);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        SetUp();
        TrackingEvents.LogNumberedStep(this.GetTracking(), "basecamp:open");
        this.GetTracking()?.LogEvent(new EventParam(IsUnique: true, "FirstBaseCamp"));
    }

    public void SetUp()
    {
        player.SetUp();
        if (this.GetMode<LobbyMode>()?.BaseCamp is not { } camp)
            return;
        uiBaseCamp.SetUp(camp.operationRank);
        uiTraining.SetUp(camp.training);
        uiRelic.SetUp(camp.relic);
        uiRelic.Entity.SetActive(IsBuilt(camp.relic));
        uiArmory.SetUp(camp.armory);
        uiArmory.Entity.SetActive(IsBuilt(camp.armory));

        static bool IsBuilt(ABone place) => place.Entity.Parent!.ActiveSelf;
    }
}
