using Engine.UI;
using Game.Services.Purchases;
using Game.UI.Common;

namespace Game.UI.Lobby.Side;

public sealed class UISideMenuWebShop : UIObject, ISideMenuButton
{
    public required Button button;

    protected override void Init() => button.Clicked += () => WebStoreLauncher.Open(this);

    public void SetUp() => Entity.SetActive(WebStoreLauncher.IsKnown);
}
