using Game.Play;
using Game.UI.Common;

namespace Game.UI.Lobby.Tabs;

[InLobby]
public sealed class UILobbyTabGroup : UIObject
{
    public required UILobbyTab storeTab;
    public required UILobbyTab equipTab;
    public required UILobbyTab mapTab;
    public required UILobbyTab baseCampTab;
    public required UILobbyTab roguelikeTab;

    private UILobbyTab[] tabs = [];
    private PageActivity? shownPage;

    public LobbyTabType CurrentTab { get; private set; } = LobbyTabType.Map;

    protected override void Init()
    {
        tabs = [storeTab, equipTab, mapTab, baseCampTab, roguelikeTab];
        this.GetUIManager().AddObject(this);
        Runtime.Current.Interface.Unheard += TellNotOpenYet;   // tells the player that a feature does not exist yet, when a button without a listener is pressed
        Close();
    }

    protected override void OnStart()
    {
        base.OnStart();
        FindTab(LobbyTabType.Map)?.ShowSelection(true);
        SetUp();
    }

    protected override void Tick(float deltaTime)
    {
        var page = this.GetPlayMode()?.GetCurrentPage();
        if (page == shownPage)
            return;
        shownPage = page;
        if ((page as ILobbyPage)?.Tab is not { } tab || tab == CurrentTab)
            return;
        CurrentTab = tab;
        foreach (var other in tabs)
            other.ShowSelection(other.TabType == tab);
    }

    protected override void Release()
    {
        Runtime.Current.Interface.Unheard -= TellNotOpenYet;
        base.Release();
    }

    public void SetUp()
    {
        foreach (var tab in tabs)
            tab.SetUp();
        foreach (var entry in Entity.GetAllInChildren<ISideMenuButton>(includeInactive: true))
            entry.SetUp();
    }

    public UILobbyTab? FindTab(LobbyTabType type) => Array.Find(tabs, tab => tab.TabType == type);

    public void OnTabSelected(LobbyTabType tab, bool isOn)
    {
        if (!isOn)
            return;
        if (tab == CurrentTab)
        {
            (this.GetPlayMode()?.GetCurrentPage() as ILobbyPage)?.OnTabAgain();
            return;
        }
        CurrentTab = tab;
        this.GetMode<LobbyMode>()?.OpenPage(tab);
    }

    private void TellNotOpenYet() => NotOpenYet.Tell(this);
}
