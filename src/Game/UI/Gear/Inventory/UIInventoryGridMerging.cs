using Engine.UI;
using Game.UI.Gear.Merging;

namespace Game.UI.Gear.Inventory;

/// <summary>A list of things that use up copies of themselves to reach the next level. One button levels up everything in the list.</summary>
public abstract class UIInventoryGridMerging : UIInventoryGrid
{
    public required Button btnLevelUpAll;
    public required Entity levelUpRedDot;

    protected abstract bool CanLevelUp { get; }

    /// <summary>The message that the player gets when the button is pressed and nothing can be levelled up.</summary>
    protected virtual string TooFew => "NotEnoughEquip";

    protected override void Init()
    {
        base.Init();
        btnLevelUpAll.Clicked += OnClickLevelUpAll;
    }

    public override void SetUp()
    {
        base.SetUp();
        RefreshLevelUpRedDot();
    }

    public void RefreshLevelUpRedDot()
    {
        var canLevelUp = CanLevelUp;
        levelUpRedDot.SetActive(canLevelUp);
        btnLevelUpAll.LooksDisabled = !canLevelUp;
    }

    /// <summary>Levels up everything that has enough copies, and shows the results.</summary>
    public abstract void LevelUpAll();

    protected void ShowGrown(List<long> uids) => this.GetUIManager().FindObject<UIEquipGradeUpAllResult>()?.SetUp(uids);

    private void OnClickLevelUpAll()
    {
        if (!CanLevelUp)
        {
            this.GetUIManager().ShowToast(RowText.GetText(TooFew));
            return;
        }
        LevelUpAll();
        CloseInfo();
    }
}
