using Engine.UI;

namespace Game.UI.Gear.Panels;

/// <summary>A rune, or an essence, which has to become one first.</summary>
public sealed class UIItemPanelRune : UIItemPanel
{
    public required Button btnEquip;

    private Action? onEquip;

    public override ItemPanelType PanelType => ItemPanelType.Rune;

    protected override void Init()
    {
        base.Init();
        btnEquip.Clicked += () => onEquip?.Invoke();
    }

    public override void Refresh()
    {
        btnEquip.Entity.SetActive(false);
        btnDiff?.Entity.SetActive(false);
    }

    protected override void ShowItem(ItemDataWrapper shown)
    {
        var id = shown.GetId();
        btnEquip.Entity.SetActive(shown.GetRow().ItemType == ItemType.Rune && Data.GetLobby().HasFreeRune(id));
        onEquip = () => Page?.EnterRuneSelectMode(id);
    }
}
