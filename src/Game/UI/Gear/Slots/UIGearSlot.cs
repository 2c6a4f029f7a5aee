using Engine.Tweens;
using Game.UI.Gear.Panels;
using Game.UI.Widgets;

namespace Game.UI.Gear.Slots;

/// <summary>A slot of the hero for one thing. A tap shows the details of the thing.</summary>
public abstract class UIGearSlot : UIObject
{
    public required UIInventoryItem item;
    public required Entity emptySlot;
    public required Entity equipEffect;

    protected override void Init() => equipEffect.SetActive(false);

    public void PlayEquipEffect()
    {
        equipEffect.Restart();
        Tween.PunchScale(Transform, new(0.18f, 0.18f, 0), 0.4f, vibrations: 3).Unscaled();
    }

    /// <summary>Shows the cell for a thing, which the caller then fills, or the picture of an empty slot.</summary>
    protected void ShowCell(bool isFilled)
    {
        emptySlot.SetActive(!isFilled);
        if (isFilled)
            item.Open();
        else
            item.Close();
    }

    protected UIItemPanel? OpenInfo(ItemPanelType type) =>
        this.GetUIManager().FindPage<UIPageLobbyEquipNew>()?.ItemInfoBottom.ShowPanel(type);
}
