using Engine.UI;

namespace Game.UI.Rooms;

/// <summary>Shows on a card what an item is: weapons with their rounds, all else as a cell.</summary>
internal static class ItemPreview
{
    public static void Show(Entity weapon, Entity item, in RowItem row, string count)
    {
        var isWeapon = row.ItemType is ItemType.MovingWeapon or ItemType.FixedWeapon or ItemType.ThrowWeapon;
        weapon.SetActive(isWeapon);
        item.SetActive(!isWeapon);
        var shown = isWeapon ? weapon : item;
        if (shown.FindChild("icon")?.Get<Image>() is { } icon)
            icon.Sprite = Icons.GetIcon(row.Icon);
        Write(shown, isWeapon ? "ammoText" : "amountText", count);
        Write(shown, "descText", RowText.GetText(row.Desc));
    }

    private static void Write(Entity part, string name, string text)
    {
        if (part.FindChild(name)?.Get<Text>() is { } line)
            line.Content = text;
    }
}
