using Engine.UI;
using Game.UI.Lobby.Camp.Training;

namespace Game.UI.Weapons;

/// <summary>The best guns of each kind, to be looked up in the middle of a run; the player's own come first.</summary>
[InRun]
public sealed class UIPopupWeaponInventory : UIPopup
{
    public List<UIWeaponTab> tabs = [];
    public required UIWeapon weapon;   // the pattern of all
    public required GridLayout rootS;
    public required GridLayout rootSS;

    private WeaponCards cards = null!;
    private WeaponSubCategory selected = WeaponSubCategory.Point;

    private static DataBase Data => DataBase.Current;

    protected override void Init()
    {
        base.Init();
        weapon.Close();
        cards = new WeaponCards(weapon, this.ShowGun);
        foreach (var tab in tabs)
            tab.OnSelect = id => OnTabSelected((WeaponSubCategory)id);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        var inHand = Data.GetDungeon().GetHero().GetFixedWeapon();
        if (!inHand.IsEmpty())
            selected = WeaponNewQueries.FindWeaponNew(Data.Tables, inHand.GetId()).SubCategory;
        tabs.Find(tab => tab.Category == selected)?.Select();
        SetUp(selected);
    }

    public void SetUp(WeaponSubCategory category)
    {
        cards.Clear();
        ShowBand(category, ItemGrade.S, rootS);
        ShowBand(category, ItemGrade.SS, rootSS);
    }

    private void ShowBand(WeaponSubCategory category, ItemGrade grade, GridLayout shelf) =>
        cards.Show(WeaponNewQueries.GetWeaponsBySubCategoryGrade(Data.Tables, category, grade).OrderBy(row => !Data.GetLobby().GetInventory().FindItem(row.Id).IsOwned()), shelf);

    private void OnTabSelected(WeaponSubCategory category)
    {
        selected = category;
        SetUp(category);
    }
}
