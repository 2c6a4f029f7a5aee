namespace Game.UI.Store.Vip;

public sealed class UIStoreVIP : UIObject
{
    private UIStoreVIPItem[] passes = [];

    protected override void Init()
    {
        passes = [.. Entity.GetAllInChildren<UIStoreVIPItem>(includeInactive: true)];
        foreach (var pass in passes)
            pass.OnClick += () => this.GetUIManager().FindPage<UIPageLobbyStore>()?.RebuildLayout();
    }

    public void SetUp()
    {
        foreach (var pass in passes)
            pass.SetUp();
    }
}
