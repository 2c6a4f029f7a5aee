/*
 * Opens the dungeon key info popup on a click, and does nothing for another type or if no such
 * popup is found.
 */
using Engine.UI;

namespace Game.UI.Items;

public sealed class UIInfoButton : UIObject
{
    public enum InfoType
    {
        DungeonKey = 0,
    }

    public InfoType type;
    public required Button button;

    protected override void Init() => button.Clicked += OnClick;

    public void OnClick()
    {
        if (type == InfoType.DungeonKey)
            this.GetUIManager().FindPopup<UIPopupDungeonKeyInfo>()?.Open();
    }
}
