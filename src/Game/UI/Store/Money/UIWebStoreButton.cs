using Engine.UI;
using Game.Services.Purchases;

namespace Game.UI.Store.Money;

/// <summary>The button that opens the web store, if there is one.</summary>
public sealed class UIWebStoreButton : UIObject
{
    public string linkUrl = "";
    public required Button button;

    protected override void Init() => button.Clicked += () => WebStoreLauncher.Open(this, linkUrl);

    public void SetUp() => Entity.SetActive(WebStoreLauncher.IsKnown);
}
