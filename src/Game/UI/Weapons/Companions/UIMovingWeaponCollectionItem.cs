using System.Globalization;
using Engine.UI;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Weapons.Companions;

/// <summary>A companion in the album, in grey until the player has had it.</summary>
public sealed class UIMovingWeaponCollectionItem : UIObject
{
    public required Button button;
    public required UIIcon icon;
    public required UIGrade grade;
    public required UIGrade gradeDisable;
    public required Text combatText;

    private int itemId;

    private static DataBase Data => DataBase.Current;

    protected override void Init() => button.Clicked += () => this.ShowItemInfo(itemId);

    public void SetUp(int id)
    {
        itemId = id;
        var row = Data.Tables.FindItem(id);
        // Companions are not entered into the collection book, but the inventory keeps an entry for each that the player has had.
        var isCollected = Data.GetCollectionBook().FindItem(id).IsValid() || Data.GetLobby().GetInventory().FindItem(id).IsValid();
        icon.SetUp(isCollected ? row.Icon : row.Icon + "_B");
        grade.Entity.SetActive(isCollected);
        gradeDisable.Entity.SetActive(!isCollected);
        (isCollected ? grade : gradeDisable).SetGrade(row.ItemGrade);
        combatText.Content = Data.Tables.FindCollectionItem(id).Combat.ToString(CultureInfo.InvariantCulture);
    }
}
