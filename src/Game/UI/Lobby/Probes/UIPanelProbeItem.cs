using Engine.UI;
using Game.UI.Items;
using Game.UI.Store.Vip;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Probes;

/// <summary>An expedition of heroes in the list: locked, ready to start, under way or back.</summary>
public sealed class UIPanelProbeItem : UIObject
{
    public List<UIIcon> heros = [];
    public required Entity passPlace;   // the place for a third hero, who only comes along with a pass
    public required Entity goLock;
    public required Entity goReady;
    public required Entity goDoing;
    public required Entity goCompleted;
    public required Button btnReady;
    public required Button btnDoing;
    public required Button btnCompleted;
    public required Text nameText;
    public required Text probeTime;
    public required Text probeCondition;
    public List<UIItem> rewards = [];   // the cells for rewards, of which expeditions in later areas use more

    private int probeId;
    private (bool IsStarted, bool IsCompleted, int Seconds)? shown;

    public bool IsLocked => Data.GetRecord().GetRecord(RecordType.TopDungeon, 0) < Row.ConditionDungeon;

    private static DataBase Data => DataBase.Current;

    private RowProbe Row => Data.Tables.FindProbe(probeId);

    private ProbeDataWrapper Probe => Data.GetWorldMap().GetProbe(probeId);

    protected override void Init()
    {
        foreach (var button in (ReadOnlySpan<Button>)[btnReady, btnDoing, btnCompleted])
            button.Clicked += OnClicked;
    }

    protected override void Tick(float deltaTime)
    {
        if (probeId == 0)
            return;
        var probe = Probe;
        var now = (probe.IsStarted(), probe.IsCompleted(), probe.GetSchedule().GetRemainSeconds());
        if (now != shown)
            Show(probe);
        shown = now;
    }

    public void SetUp(int id)
    {
        probeId = id;
        var row = Row;
        nameText.Content = RowText.GetText("Area", $"{row.Area}");
        rewards.ShowDrops(row.DropId);
        passPlace.SetActive(this.HasStore() || Data.GetStore().GetStoreVIP().HasProbeSlot());
        goLock.SetActive(IsLocked);
        probeCondition.Content = MustClear.GetText(row.ConditionDungeon);
        Show(Probe);
        shown = null;
    }

    public async Task TryProbeReward()
    {
        if (await ProbeReturn.Collect(this, probeId, GetCancellationToken()))
            await OfferPass();
    }

    // Offers the pass that allows sending a third hero on expeditions. This happens only once, after the player has got the reward of an expedition.
    private async Task OfferPass()
    {
        if (Data.GetRecord().GetRecord(RecordType.ShowPackageVipProbe, 1) != 1 || !this.HasStore()
            || Data.GetStore().GetStoreVIP().FindItem(ProductIds.QuickRunPass).IsValid()
            || this.GetUIManager().FindPopup<UIPopupVIP>() is not { } popup)
            return;
        Data.GetRecord().SetRecord(RecordType.ShowPackageVipProbe, 2);
        popup.OpenVipProduct(ProductIds.QuickRunPass);
        await Wait.Until(() => !popup.IsOpen(), GetCancellationToken());   // the rewards of other expeditions are shown after the offer is closed
    }

    private void Show(ProbeDataWrapper probe)
    {
        var isOpen = !IsLocked;
        goReady.SetActive(isOpen && !probe.IsStarted());
        goDoing.SetActive(isOpen && probe.IsInProgress());
        goCompleted.SetActive(isOpen && probe.IsCompleted());
        probeTime.Entity.SetActive(isOpen && !probe.IsCompleted());
        probeTime.Content = NumberFormat.FormatDurationInt(probe.IsStarted() ? probe.GetSchedule().GetRemainSeconds() : Row.GetDurationSeconds(1));
        heros.ShowHeroes(probe.GetHeroIds());
    }

    private void OnClicked()
    {
        if (probeId == 0 || IsLocked)
            return;
        var probe = Probe;
        if (!probe.IsStarted())
        {
            if (this.GetUIManager().FindPopup<UIPopupProbe>() is not { } popup)
                return;
            popup.Open();
            popup.SetUp(probeId);
        }
        else if (probe.IsInProgress())
        {
            ProbeReturn.AskToCancel(this, probeId);
        }
        else
        {
            TryProbeReward().Forget();
        }
    }
}
