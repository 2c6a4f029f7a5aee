using Engine.UI;
using Game.Play;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Tabs;

/// <summary>A tab at the lower edge of the lobby, which opens a page.</summary>
public sealed class UILobbyTab : UIObject
{
    public LobbyTabType tabType;
    public List<Entity> select = [];
    public List<Entity> unselect = [];

    private Toggle? toggle;

    public LobbyTabType TabType => tabType;

    protected override void Init()
    {
        toggle = Entity.Get<Toggle>();
        toggle?.Changed += OnToggleChanged;
        toggle?.ClickedAgain += () => ApplySelection(true);
    }

    public void SetUp()
    {
        var rank = DataBase.Current.GetOperationRank();
        if (tabType == LobbyTabType.Roguelike)
            Entity.SetActive(rank.IsUnlocked(OperationRankUnlock.Roguelike));
        else if (tabType == LobbyTabType.Equip)
            Entity.SetActive(rank.IsUnlocked(OperationRankUnlock.Equip));
    }

    public void Select()
    {
        if (toggle != null)
            toggle.IsOn = true;
    }

    /// <summary>Shows whether the tab's page is open. Needed when the page was opened in another way than with the tab.</summary>
    public void ShowSelection(bool isOn)
    {
        toggle?.SetSilently(isOn);
        Show(isOn);
    }

    public void ApplySelection(bool isOn)
    {
        Show(isOn);
        Entity.GetInParents<UILobbyTabGroup>()?.OnTabSelected(tabType, isOn);
    }

    private void Show(bool isOn)
    {
        foreach (var entity in select)
            entity.SetActive(isOn);
        foreach (var entity in unselect)
            entity.SetActive(!isOn);
    }

    private void OnToggleChanged(bool isOn)
    {
        if (isOn)
            UITutorialHand.HideAll();
        ApplySelection(isOn);
    }
}
