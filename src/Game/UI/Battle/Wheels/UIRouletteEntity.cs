using Engine.UI;
using Game.Play.Runs.Wheels;
using Game.UI.Widgets;

namespace Game.UI.Battle.Wheels;

/// <summary>A field of the weapon wheel, or the result when the wheel has stopped.</summary>
public sealed class UIRouletteEntity : UIObject
{
    public required UIIcon icon;
    public required UIGrade grade;
    public required Text enforceText;
    public required Text amountText;
    public Element[] elements = [];
    public Text? rewardName;

    public void SetUp(WheelField field)
    {
        var row = this.GetTableStore().FindItem(field.ItemId);
        icon.SetUp(row.Icon);
        grade.SetGrade(row.ItemGrade);
        enforceText.Content = field.Enforce > 0 ? NumberFormat.FormatPlus(field.Enforce) : "";
        amountText.Content = field.Amount > 1 ? NumberFormat.FormatCount(field.Amount) : "";
        ShowDetails(field.Kind != WeaponRouletteEntity.Pass || rewardName != null);   // fields without a prize have no details; only the result, which has a name, always shows them
        var isMainWeapon = field.Kind == WeaponRouletteEntity.Drop && field.Drops.Count == 0;
        foreach (var element in elements)
            element.element.SetActive(element.type == field.Kind && !isMainWeapon);
        if (rewardName != null)
            rewardName.Content = RowText.GetText(row.Name);
    }

    private void ShowDetails(bool show)
    {
        icon.Entity.SetActive(show);
        grade.Entity.SetActive(show);
        enforceText.Entity.SetActive(show);
        amountText.Entity.SetActive(show);
    }

    /// <summary>A label that is only shown for one kind of field, such as those without a prize.</summary>
    public sealed class Element : UIObject
    {
        public required Entity element;
        public WeaponRouletteEntity type;
    }
}
