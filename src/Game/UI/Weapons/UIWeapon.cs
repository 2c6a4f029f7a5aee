using Engine.UI;
using Game.UI.Battle.Weapons;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Weapons;

/// <summary>The card of a gun in a collection, grey while the player does not have it.</summary>
public sealed class UIWeapon : UIObject
{
    public required Button button;
    public required UIIcon icon;
    public required Element gauge;      // these four are for cards that show a level
    public required Text progress;
    public required Text level;
    public required Entity canLevelUp;
    public required UIGrade grade;
    public required UIGrade gradeDisable;
    public required Entity shine;
    public required UIWeaponSubCategory subCategory;
    public required Text nameText;
    public required Entity goNew;

    public Action<int>? OnClick { get; set; }

    public int ItemId { get; private set; }

    private static DataBase Data => DataBase.Current;

    protected override void Init()
    {
        base.Init();
        button.Clicked += OnClickButton;
    }

    /// <param name="itemId">the gun</param>
    /// <param name="mustHas">shows it as the player's own, whatever he has</param>
    public void SetUp(int itemId, bool mustHas)
    {
        ItemId = itemId;
        var (row, item) = (ItemQueries.FindItem(Data.Tables, itemId), Data.GetLobby().GetInventory().FindItem(itemId));
        var isOwned = mustHas || item.IsOwned();
        icon.SetUp(isOwned ? row.Icon : row.Icon + "_B");
        goNew.SetActive(isOwned && item.IsNew());
        grade.Entity.SetActive(isOwned);
        gradeDisable.Entity.SetActive(!isOwned);
        shine.SetActive(isOwned);
        (isOwned ? grade : gradeDisable).SetGrade(row.ItemGrade);
        subCategory.SetUp(WeaponNewQueries.FindWeaponNew(Data.Tables, itemId).SubCategory);
        nameText.SetLocalizedText(row.Name);
        foreach (var part in (ReadOnlySpan<Entity>)[progress.Entity, gauge.Entity, level.Entity])
            part.SetActive(false);
        HideLevelUp();
    }

    public void SetIcon(int itemId)
    {
        ItemId = itemId;
        var row = ItemQueries.FindItem(Data.Tables, itemId);
        icon.SetUp(row.Icon);
        grade.SetGrade(row.ItemGrade);
    }

    public void HideLevelUp() => canLevelUp.SetActive(false);

    private void OnClickButton()
    {
        OnClick?.Invoke(ItemId);
        var item = Data.GetLobby().GetInventory().FindItem(ItemId);
        if (!item.IsValid())
            return;
        item.SetNew(false);
        goNew.SetActive(item.IsNew());
    }
}
