using Engine.UI;
using Game.Play.Purchases;
using Game.UI.Common;
using Game.UI.Gear.Heroes;
using Game.UI.Items;
using Game.UI.Store.Vip;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Probes;

/// <summary>The popup in which the player chooses the heroes for an expedition. The more heroes go, the sooner they are back.</summary>
[InLobby]
public sealed class UIPopupProbe : UIPopup, IShowsPurchases
{
    public required Text nameText;
    public required UIHero heroPrefab;
    public required Button probeButton;
    public List<UIProbeHero> probeHeros = [];
    public required Text emptyHero;
    public required Text probeTime;
    public List<UIItem> rewards = [];

    private int probeId;

    private static DataBase Data => DataBase.Current;

    private static IEnumerable<int> Heroes => Data.GetLobby().GetInventory().GetHeroItems().Where(item => item.IsOwned()).Select(item => item.GetId());

    private Cells<UIHero> Cells => field ??= new(heroPrefab, PrepareCell);

    protected override void Init()
    {
        base.Init();
        heroPrefab.Close();
        probeButton.Clicked += OnProbeClicked;
        foreach (var seat in probeHeros)
            seat.OnClick += _ => OnSeatClicked(seat);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        this.GetUIManager().FindObject<UITutorial>()?.ShowTutorial(Lesson.Probe);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Data.GetTutorial().Complete(Lesson.Probe);
    }

    /// <summary>The heroes whom the player can send away now, beginning with the best.</summary>
    public static List<int> FindCrew() => [.. Heroes.Where(hero => hero != Data.SelectedHero && !Data.GetWorldMap().IsHeroOnProbe(hero))
        .OrderByDescending(hero => Data.Tables.FindHeroNew(hero).GetSortOrder())];

    public void SetUp(int id)
    {
        probeId = id;
        nameText.SetLocalizedText($"Probe_{id}");
        rewards.ShowDrops(Data.Tables.FindProbe(id).DropId);
        foreach (var cell in Cells)
            cell.Deselect();
        Cells.Clear();
        foreach (var seat in probeHeros)
            seat.SetUp();
        var free = FindCrew();
        emptyHero.Entity.SetActive(free.Count == 0);
        emptyHero.SetLocalizedText(Heroes.Count() > 1 ? "ProbeAllAway" : "ProbeSecondHero");
        probeButton.Entity.SetActive(free.Count > 0);
        foreach (var hero in free)
            Cells.Add().SetUp(hero);
        ShowDuration();
    }

    /// <summary>Updates the slots, as the player may have bought the pass that unlocks another one.</summary>
    public void RefreshPurchases()
    {
        if (IsOpen())
            SetUp(probeId);
    }

    private void OnSeatClicked(UIProbeHero seat)
    {
        if (!seat.IsOpen)
            this.GetUIManager().FindPopup<UIPopupVIP>()?.OpenVipProduct(ProductIds.QuickRunPass);
        else if (seat.HeroId == 0)
            this.GetUIManager().ShowToast(RowText.GetText("ProbeNoHero"));
        else
            Cells.FirstOrDefault(cell => cell.HeroId == seat.HeroId)?.Deselect();
    }

    private void PrepareCell(UIHero cell)
    {
        cell.OnSelect += heroId => Seat(heroId, cell);
        cell.OnUnSelect += Unseat;
        cell.toggle.SetSilently(false);
    }

    private void Seat(int heroId, UIHero cell)
    {
        if (probeHeros.Find(seat => seat.IsFree) is { } free)
        {
            free.SetHero(heroId);
            ShowDuration();
            return;
        }
        cell.Deselect();
        this.GetUIManager().ShowToast(RowText.GetText("ProbeSlotMax"));
    }

    private void Unseat(int heroId)
    {
        probeHeros.Find(seat => seat.HeroId == heroId)?.Clear();
        ShowDuration();
    }

    private void ShowDuration()
    {
        var going = probeHeros.Count(seat => seat.HeroId > 0);
        probeTime.Content = NumberFormat.FormatDuration(Data.Tables.FindProbe(probeId).GetDurationSeconds(Math.Max(1, going)));
        probeButton.LooksDisabled = going == 0;
    }

    private void OnProbeClicked()
    {
        if (probeHeros.TrueForAll(seat => seat.HeroId == 0))
            this.GetUIManager().ShowToast(RowText.GetText("ProbeNoHero"));
        else if (Data.GetWorldMap().GetProbe(probeId).Start(probeHeros[0].HeroId, probeHeros[1].HeroId, probeHeros[2].HeroId))
            Close();
        else
            Log.Error($"Probe {probeId} cannot start");
    }
}
