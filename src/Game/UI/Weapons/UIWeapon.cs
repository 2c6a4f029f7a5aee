using Engine.UI;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Weapons;

/// <summary>The card of a gun in a collection, in grey until the player owns the gun.</summary>
public sealed class UIWeapon : UICollectionCard
{
    public required Element gauge;   // gauge, progress and level are only visible on cards that show them
    public required UIGrade gradeDisable;
    public required Entity shine;
    public required UIWeaponSubCategory subCategory;

    /// <param name="itemId">the gun</param>
    /// <param name="mustHas">shows the gun as owned, even if the player does not have it</param>
    public void SetUp(int itemId, bool mustHas)
    {
        ItemId = itemId;
        var (row, item) = (Data.Tables.FindItem(itemId), Data.GetLobby().GetInventory().FindItem(itemId));
        var isOwned = mustHas || item.IsOwned();
        icon.SetUp(isOwned ? row.Icon : row.Icon + "_B");
        goNew.SetActive(isOwned && item.IsNew());
        grade.Entity.SetActive(isOwned);
        gradeDisable.Entity.SetActive(!isOwned);
        shine.SetActive(isOwned);
        (isOwned ? grade : gradeDisable).SetGrade(row.ItemGrade);
        subCategory.SetUp(Data.Tables.FindWeaponNew(itemId).SubCategory);
        nameText.SetLocalizedText(row.Name);
        foreach (var part in (ReadOnlySpan<Entity>)[progress.Entity, gauge.Entity, level.Entity])
            part.SetActive(false);
        HideLevelUp();
    }

    public void SetIcon(int itemId)
    {
        ItemId = itemId;
        var row = Data.Tables.FindItem(itemId);
        icon.SetUp(row.Icon);
        grade.SetGrade(row.ItemGrade);
    }

    public void HideLevelUp() => canLevelUp.SetActive(false);
}
