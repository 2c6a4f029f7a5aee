using Engine.UI;

namespace Game.UI.Weapons;

/// <summary>The best guns of each kind, to look them up during a run. The player's own guns come first.</summary>
[InRun]
public sealed class UIPopupWeaponInventory : UIWeaponShelves
{
    protected override void OnOpen()
    {
        base.OnOpen();
        var inHand = Data.GetDungeon().GetHero().GetFixedWeapon();
        if (!inHand.IsEmpty())
            Selected = Data.Tables.FindWeaponNew(inHand.GetId()).SubCategory;
        tabs.Find(tab => tab.Category == Selected)?.Select();
        SetUp(Selected);
    }

    public override void SetUp(WeaponSubCategory category)
    {
        Cards.Clear();
        ShowBand(category, ItemGrade.S, rootS);
        ShowBand(category, ItemGrade.SS, rootSS);
    }

    private void ShowBand(WeaponSubCategory category, ItemGrade grade, GridLayout shelf) =>
        Cards.Show(WeaponNewQueries.GetWeaponsBySubCategoryGrade(Data.Tables, category, grade).OrderBy(row => !Data.GetLobby().GetInventory().FindItem(row.Id).IsOwned()), shelf);
}
