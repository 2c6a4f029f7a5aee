/*
 * Fills a weapon panel from the item and weapon tables, the inventory and the hero's current
 * weapon. SetUp keeps the id for later taps and writes the icon, texts and marks in one pass.
 * SetAmmo and SetCount write the same text, so the last call wins. A tap opens the item's details
 * and then raises OnClick with the kept id.
 */
using System.Globalization;
using Engine.UI;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Items;

/// <summary>
/// The most important facts about a weapon: its kind, its way of firing, and whether it is better than the hero's weapon.
/// </summary>
public sealed class UIWeaponInfo : UIObject
{
    private const string Infinite = "∞";

    public required UIIcon icon;
    public required Text ammoText;
    public required Text level;
    public required UIGrade grade;
    public required UIWeaponSubCategory subCategory;
    public required Text descText;
    public required Button button;
    public required Entity upItem;
    public required Entity downItem;
    public required Entity newItem;

    private int itemId;

    /// <summary>Raised with the id of the weapon that was tapped.</summary>
    public event Action<int>? OnClick;

    private static DataBase Data => DataBase.Current;

    protected override void Init() => button.Clicked += OnClickButton;

    public void SetUp(int id)
    {
        itemId = id;
        var (item, row) = (Data.Tables.FindItem(id), Data.Tables.FindWeaponNew(id));
        icon.SetUp(item.Icon);
        grade.SetGrade(item.ItemGrade);
        subCategory.SetUp(row.SubCategory);
        descText.SetLocalizedText($"WeaponDesc_{id}");
        var owned = Data.GetLobby().GetInventory().FindItem(id);
        // Moving and throwing weapons count as level 1 whatever the inventory says. From MaxLevel
        // on, the text for the last level replaces the number.
        var shownLevel = row.Category is WeaponCategory.Moving or WeaponCategory.Throw ? 1 : owned.GetLevel();
        level.Content = shownLevel < row.MaxLevel ? NumberFormat.FormatLevel(shownLevel) : RowText.GetText("Level_Last");
        if (row.Category == WeaponCategory.Throw)
            SetCount(row.Reload);
        else
            SetAmmo(row.Reload, row.Reload);
        // Marks appear only for fixed weapons. The grades are compared strictly, so an equal grade
        // shows neither arrow, while the mark for a new weapon can stand beside one.
        var isGun = row.Category == WeaponCategory.Fixed;
        var inHand = Data.Tables.FindItem(Data.GetDungeon().GetHero().GetFixedWeapon().GetId()).ItemGrade;
        upItem.SetActive(isGun && inHand < item.ItemGrade);
        downItem.SetActive(isGun && inHand > item.ItemGrade);
        newItem.SetActive(isGun && !owned.IsOwned());
    }

    /// <summary>Shows the ammunition; negative numbers mean that it never runs out.</summary>
    public void SetAmmo(int current, int most) =>
        ammoText.Content = current < 0 && most < 0 ? Infinite : $"{Format(current)}/{Format(most)}";

    public void SetCount(int count) => ammoText.Content = Format(count);

    private void OnClickButton()
    {
        this.ShowItemInfo(itemId);
        OnClick?.Invoke(itemId);
    }

    /// <summary>
    /// Turns any negative number into the sign, so SetAmmo(5, -1) gives "5/∞", whereas two
    /// negatives give one sign alone.
    /// </summary>
    private static string Format(int number) => number < 0 ? Infinite : number.ToString(CultureInfo.InvariantCulture);
}
