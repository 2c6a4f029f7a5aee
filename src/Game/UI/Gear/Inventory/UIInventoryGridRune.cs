using Engine.UI;
using Game.UI.Common;
using Game.UI.Gear.Heroes;
using Game.UI.Gear.Merging;
using Game.UI.Gear.Panels;

namespace Game.UI.Gear.Inventory;

/// <summary>All essences and runes there are, the best first.</summary>
public sealed class UIInventoryGridRune : UIInventoryGrid
{
    public required Button btnLevelUpAll;
    public required Entity levelUpRedDot;

    public override InventoryTabType TabType => InventoryTabType.Rune;

    protected override UIPopup? InfoPopup => this.GetUIManager()?.FindPopup<UIPopupAcquireRuneInfo>();

    protected override void Init()
    {
        base.Init();
        btnLevelUpAll.Clicked += OnClickLevelUpAll;
    }

    public override void SetUp()
    {
        base.SetUp();
        levelUpRedDot.SetActive(CanCombineAny());
        AddAll(Data.Tables.GetRows<RowRune>().OrderByDescending(row => row.Order).Select(row => row.Id));
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        if (FindFirstOwnedCell() == null)
            return;
        ScrollToFirstOwned();
        this.TeachOnce(Lesson.Runes);
    }

    public static bool CanCombineAny() => RuneCombining.IsPossible(Data);

    protected override void OnSelectItem(long uid, int id) => ShowInfo(ItemPanelType.Rune, uid, id);

    private void OnClickLevelUpAll()
    {
        if (!CanCombineAny())
        {
            this.GetUIManager()?.ShowToast(RowText.GetText("NotEnoughEquip"));
            return;
        }
        var gained = new RuneCombining(Data).CombineAll();
        CloseInfo();
        if (gained.Count > 0 && this.GetUIManager()?.FindObject<UIRuneGradeUpAllResult>() is { } result)
        {
            result.Open();
            result.SetUp(gained);
        }
    }
}
