using Engine.UI;
using Game.UI.Gear.Merging;

namespace Game.UI.Gear.Inventory;

/// <summary>A list whose things grow by others like them, all at one press.</summary>
public abstract class UIInventoryGridMerging : UIInventoryGrid
{
    public required Button btnLevelUpAll;
    public required Entity levelUpRedDot;

    /// <summary>Whether anything could grow.</summary>
    protected abstract bool CanLevelUp { get; }

    /// <summary>What a press says otherwise.</summary>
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

    public void RefreshLevelUpRedDot() => levelUpRedDot.SetActive(CanLevelUp);

    /// <summary>Lets everything grow, and shows what has.</summary>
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
