using Engine.UI;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Items;

/// <summary>An item in a reward, a price or a list. A tap shows its details.</summary>
public sealed class UIItem : UIObject
{
    public required UIIcon icon;
    public required Text levelText;
    public required Text amountText;
    public required UIGrade grade;
    public Text? nameText;   // null in layouts that have no room for the name
    public UIItem? also;   // the second of two things that belong together

    private Button? button;

    public int ItemId { get; private set; }

    protected override void Init()
    {
        button = Entity.Get<Button>();
        if (button != null)
            button.Clicked += OnClick;
    }

    /// <summary>Shows something that can be had, or a price. New armour has its first level; of anything else the player gets only a copy.</summary>
    public void SetUp(int id, int amount) => SetUp(id, this.GetTableStore().FindItem(id).ItemType == ItemType.Equipment ? 1 : 0, amount, able: true);

    /// <param name="id">the id in the item table</param>
    /// <param name="level">only shown on weapons and equipment</param>
    /// <param name="amount">shown if there are at least two</param>
    /// <param name="able">if false, the picture is grey</param>
    public void SetUp(int id, int level, int amount, bool able)
    {
        ItemId = id;
        var row = this.GetTableStore().FindItem(id);
        icon.SetUp(able ? row.Icon : row.Icon + "_B");
        var hasLevel = row.ItemType is ItemType.MovingWeapon or ItemType.Equipment;
        levelText.Entity.SetActive(hasLevel);
        levelText.Content = row.ItemType == ItemType.Equipment ? NumberFormat.FormatPlus(level) : NumberFormat.FormatLevel(level);
        amountText.Content = NumberFormat.FormatCount(amount);
        grade.SetGrade(row.ItemGrade);
        nameText?.SetLocalizedText(row.Name);
    }

    public void SetButtonEnabled(bool enabled)
    {
        button ??= Entity.Get<Button>();
        if (button != null)
            button.Enabled = enabled;
    }

    public void OnClick() => this.ShowItemInfo(ItemId);
}
