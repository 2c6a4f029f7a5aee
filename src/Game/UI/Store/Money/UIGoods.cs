using Engine.UI;
using Game.Play;
using Game.UI.Common;
using Game.UI.Items;

namespace Game.UI.Store.Money;

/// <summary>Shows what the player was given, over the popup that may have sold it. A touch closes it.</summary>
public abstract class UIGoods : DropParade
{
    protected override void OnOpen()
    {
        base.OnOpen();
        ViewOrder.Raise(this, ViewOrder.Bubble);
    }

    protected override void OnCellMade(UIItem cell) => cell.Entity.Get<Button>()?.Clicked += () => ViewOrder.Raise(this, 0);   // the popup that tells about it opens above
}

/// <summary>For what was bought with real money.</summary>
[InLobby, InRun]
public sealed class UIIAPReward : UIGoods
{
    protected override void Init()
    {
        base.Init();
        this.GetPlayMode()?.Purchased += OnPurchased;
    }

    // What is paid for later may come in the middle of a fight, which it must not cover.
    private void OnPurchased(IReadOnlyList<Drop> drops)
    {
        if (drops.Count > 0 && (this.GetMode<DungeonMode>() == null || this.GetUIManager().HasOpenPopup()))
            SetUp(IsBusy ? Join([.. Shown, .. drops]) : drops);
        else
            this.GetUIManager().ShowToast(RowText.GetText("Restored"));
    }

    // Of several purchases that come at once.
    private static List<Drop> Join(List<Drop> drops) =>
        [.. drops.GroupBy(drop => drop.Id).Select(same => same.First() with { Amount = same.Sum(drop => drop.Amount) })];
}

/// <summary>For what the passes bring every day.</summary>
[InLobby]
public sealed class UIVipReward : UIGoods;
