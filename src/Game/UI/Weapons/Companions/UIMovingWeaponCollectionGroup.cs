namespace Game.UI.Weapons.Companions;

/// <summary>A family of companions, with one companion of each grade.</summary>
public sealed class UIMovingWeaponCollectionGroup : UIObject
{
    public required UIMovingWeaponCollectionItem itemC;
    public required UIMovingWeaponCollectionItem itemB;
    public required UIMovingWeaponCollectionItem itemA;
    public required UIMovingWeaponCollectionItem itemS;
    public required UIMovingWeaponCollectionItem itemSS;

    /// <param name="primary">the number of the family</param>
    public void SetUp(int primary)
    {
        foreach (var place in (ReadOnlySpan<UIMovingWeaponCollectionItem>)[itemC, itemB, itemA, itemS, itemSS])
            place.Close();
        foreach (var row in DataBase.Current.Tables.GetRows<RowEquipment>().Where(row => row.PrimaryEquipment == primary))
        {
            if (FindPlace(row.ItemGrade) is not { } place)
                continue;
            place.Open();
            place.SetUp(row.Id);
        }
    }

    private UIMovingWeaponCollectionItem? FindPlace(ItemGrade grade) => grade switch
    {
        ItemGrade.C => itemC,
        ItemGrade.B => itemB,
        ItemGrade.A => itemA,
        ItemGrade.S => itemS,
        ItemGrade.SS => itemSS,
        _ => null,
    };
}
