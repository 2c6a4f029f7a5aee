/*
 * Shows one hero with grade, stars and state, and reports what the player does with it through
 * events. SetUp reads the state from the saved data; the toggle sets the select mark and raises
 * OnSelect or OnUnSelect. Wearing the hero is left to the listeners of OnEquip.
 */
using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Gear.Heroes;

public sealed class UIHero : UIObject
{
    public required UIIcon icon;
    public required Entity canLevelUp;
    public required UIGrade grade;
    public required Toggle toggle;
    public required Entity equip;
    public required Entity select;
    public required Entity notHas;
    public required Entity probe;
    public Button? equipButton;
    public required UIItemStar star;

    public event Action<int>? OnSelect;

    public event Action<int>? OnUnSelect;

    public event Action<int>? OnEquip;

    public int HeroId { get; private set; }

    protected override void Init()
    {
        select.SetActive(false);
        equipButton?.Entity.SetActive(false);
        toggle.Changed += OnToggleChanged;
        equipButton?.Clicked += OnClickEquip;
    }

    public void SetUp(int heroId)
    {
        HeroId = heroId;
        var data = DataBase.Current;
        var row = data.Tables.FindItem(heroId);
        var (isOwned, isWorn) = (data.GetLobby().GetInventory().GetAmount(heroId) > 0, heroId == DataBase.Current.SelectedHero);
        var isAway = data.GetWorldMap().IsHeroOnProbe(heroId);
        icon.SetUp(row.Icon);
        grade.SetGrade(row.ItemGrade);
        canLevelUp.SetActive(false);
        equip.SetActive(isWorn);
        // Needs an owned, selected hero who is neither worn nor on a probe. Selection is read from
        // the select mark, so the button can only appear if SetUp runs after the toggle was
        // switched on.
        equipButton?.Entity.SetActive(isOwned && select.ActiveSelf && !isWorn && !isAway);
        notHas.SetActive(!isOwned);
        probe.SetActive(isAway);
        star.SetUp(heroId);
    }

    public void Select() => toggle.IsOn = true;

    public void Deselect() => toggle.IsOn = false;

    private void OnClickEquip() => OnEquip?.Invoke(HeroId);

    private void OnToggleChanged(bool isOn)
    {
        select.SetActive(isOn);
        // Hidden on either change; a listener that calls SetUp in answer to the event already
        // finds the new select mark.
        equipButton?.Entity.SetActive(false);
        (isOn ? OnSelect : OnUnSelect)?.Invoke(HeroId);
    }
}
