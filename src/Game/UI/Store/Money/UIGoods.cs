using Engine.UI;
using Game.Play;
using Game.UI.Common;
using Game.UI.Items;

namespace Game.UI.Store.Money;

/// <summary>Shows the things that the player has just received, above the popup in which they may have been bought. A tap closes the view.</summary>
public abstract class UIGoods : DropParade
{
    protected override void OnOpen()
    {
        base.OnOpen();
        ViewOrder.Raise(this, ViewOrder.Bubble);
    }

    // Moves this view down, because it would otherwise cover the details of the item that was tapped.
    protected override void OnCellMade(UIItem cell) => cell.Entity.Get<Button>()?.Clicked += () => ViewOrder.Raise(this, 0);
}

/// <summary>Shows what the player has bought with real money.</summary>
[InLobby, InRun]
public sealed class UIIAPReward : UIGoods
{
    protected override void Init()
    {
        base.Init();
        this.GetPlayMode()?.Purchased += OnPurchased;
    }

    // During a fight only a short message appears, so that the goods don't cover the fight: the payment for an earlier order may arrive at any time.
    private void OnPurchased(IReadOnlyList<Drop> drops)
    {
        if (drops.Count > 0 && (this.GetMode<DungeonMode>() == null || this.GetUIManager().HasOpenPopup()))
            SetUp(IsBusy ? [.. Shown, .. drops] : drops);
        else
            this.GetUIManager().ShowToast(RowText.GetText("Restored"));
    }
}

/// <summary>Shows what the player's passes give each day.</summary>
[InLobby]
public sealed class UIVipReward : UIGoods;
