namespace Game.UI.Store.Money;

/// <summary>The section of the shop with all packs of gems.</summary>
public sealed class UIStoreIAP : UIObject
{
    public UIWebStoreButton? webStore;

    private UIStoreIAPItem[] packs = [];

    protected override void Init() => packs = [.. Entity.GetAllInChildren<UIStoreIAPItem>(includeInactive: true)];

    public void SetUp()
    {
        Entity.SetActive(this.HasStore());
        webStore?.SetUp();
        foreach (var pack in packs)
            pack.SetUp();
    }
}
