using Engine.UI;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Items;

/// <summary>One thing of the item table, as rewards, prices and lists show it. A tap tells about it.</summary>
public sealed class UIItem : UIObject
{
    public required UIIcon icon;
    public required Text levelText;
    public required Text amountText;
    public required UIGrade grade;
    public Text? nameText;   // where there is room for it

    private Button? button;

    public int ItemId { get; private set; }

    protected override void Init()
    {
        button = Entity.Get<Button>();
        if (button != null)
            button.Clicked += OnClick;
    }

    /// <param name="id">of the item table</param>
    /// <param name="level">shown on weapons and equipment</param>
    /// <param name="amount">shown from two on</param>
    /// <param name="able">false greys the picture</param>
    public void SetUp(int id, int level, int amount, bool able)
    {
        ItemId = id;
        var row = this.GetTableStore().FindItem(id);
        icon.SetUp(able ? row.Icon : row.Icon + "_B");
        var hasLevel = row.ItemType is ItemType.MovingWeapon or ItemType.Equipment;
        levelText.Entity.SetActive(hasLevel);
        levelText.Content = hasLevel ? NumberFormat.FormatPlus(level) : NumberFormat.FormatLevel(level);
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
