using System.Globalization;
using Engine.UI;
using Game.Play;
using Game.UI.Widgets;

namespace Game.UI.Tower;

/// <summary>Shows what the player can win in the hard version of a stage, with the button to enter it.</summary>
[InRun]
public sealed class UIPopupEntranceHard : UIPopup
{
    private const int Key = 9005;

    public required Image icon;
    public required Text amount;
    public required Text cost;
    public required Button enterButtonKey;
    public required Button enterButtonFree;

    /// <summary>Raised by the first press on the button. Opening the popup removes all listeners, so add yours after that.</summary>
    public event Action? OnSelect;

    private static InventoryDataWrapper Inventory => DataBase.Current.GetDungeon().GetInventory();

    protected override void Init()
    {
        base.Init();
        enterButtonFree.Clicked += Select;
        enterButtonKey.Clicked += PayAndSelect;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        OnSelect = null;
        var reward = DataBase.Current.GetDungeon().GetStage().GetHardReward();
        icon.Sprite = Icons.GetIcon(this.GetTableStore().FindItem(reward.GetItemId()).Icon);
        amount.Content = reward.GetAmount().ToString(CultureInfo.InvariantCulture);
        var keys = Inventory.GetAmount(Key);
        cost.Content = $"{CostColors.Mark(NumberFormat.FormatShort(keys), keys < 1)}/1";
        enterButtonKey.Entity.SetActive(false);
        enterButtonFree.Entity.SetActive(true);
    }

    private void PayAndSelect()
    {
        if (Inventory.GetAmount(Key) < 1)
        {
            TooPoor.Tell(this);
            return;
        }
        Inventory.RemoveItem(Key, 1);
        Select();
    }

    private void Select() => Once.Call(ref OnSelect);
}
