using Engine.UI;
using Game.UI.Items;

namespace Game.UI.Weapons;

/// <summary>The large guns of one kind, with a shelf for each of the two highest grades, S and SS. Tabs lead to the other kinds.</summary>
public abstract class UIWeaponShelves : UIPopup
{
    public List<UIWeaponTab> tabs = [];
    public required UIWeapon weapon;   // the card that is copied for each gun
    public required GridLayout rootS;
    public required GridLayout rootSS;

    private protected WeaponCards Cards { get; private set; } = null!;

    protected WeaponSubCategory Selected { get; set; } = WeaponSubCategory.Point;

    protected static DataBase Data => DataBase.Current;

    protected override void Init()
    {
        base.Init();
        weapon.Close();
        Cards = new WeaponCards(weapon, this.ShowItemInfo);
        foreach (var tab in tabs)
            tab.OnSelect += id => SetUp(Selected = (WeaponSubCategory)id);
    }

    public abstract void SetUp(WeaponSubCategory category);
}
