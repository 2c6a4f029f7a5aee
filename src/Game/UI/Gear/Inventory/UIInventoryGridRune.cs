/*
 * Lists the runes of the table, highest Order first, owned or not. The base class asks CanLevelUp
 * for the red dot and again on a press, and calls LevelUpAll only if something can be combined.
 */
using Game.UI.Common;
using Game.UI.Gear.Heroes;
using Game.UI.Gear.Merging;
using Game.UI.Gear.Panels;

namespace Game.UI.Gear.Inventory;

/// <summary>All essences and runes, beginning with the best.</summary>
public sealed class UIInventoryGridRune : UIInventoryGridMerging
{
    public override InventoryTabType TabType => InventoryTabType.Rune;

    protected override bool CanLevelUp => CanCombineAny();

    protected override UIPopup? InfoPopup => this.GetUIManager().FindPopup<UIPopupAcquireRuneInfo>();

    public override void SetUp()
    {
        base.SetUp();
        AddAll(Data.Tables.GetRows<RowRune>().OrderByDescending(row => row.Order).Select(row => row.Id));
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        // Without an owned rune there is nothing to scroll to, and the lesson is put off to a
        // later opening.
        if (FindFirstOwnedCell() == null)
            return;
        ScrollToFirstOwned();
        this.TeachOnce(Lesson.Runes);
    }

    public static bool CanCombineAny() => RuneCombining.IsPossible(Data);

    public override void LevelUpAll()
    {
        // The result window is set up only if the combining gained something.
        if (new RuneCombining(Data).CombineAll() is { Count: > 0 } gained)
            this.GetUIManager().FindObject<UIRuneGradeUpAllResult>()?.SetUp(gained);
    }

    protected override void OnSelectItem(long uid, int id) => ShowInfo(ItemPanelType.Rune, uid, id);
}
