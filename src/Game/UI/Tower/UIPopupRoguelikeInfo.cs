using Engine.UI;

namespace Game.UI.Tower;

/// <summary>Explains the tower on several pages. Opens with the page that the player has read last.</summary>
[InLobby]
public sealed class UIPopupRoguelikeInfo : UIPopup
{
    public List<Entity> panels = [];
    public required Text txtPage;
    public required Button next;
    public required Button prev;

    private int page;

    protected override void Init()
    {
        base.Init();
        next.Clicked += () => ShowPage(page + 1);
        prev.Clicked += () => ShowPage(page - 1);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        ShowPage(page);
    }

    public void ShowPage(int index)
    {
        if (panels.Count == 0)
            return;
        page = Math.Clamp(index, 0, panels.Count - 1);
        for (var i = 0; i < panels.Count; i++)
            panels[i].SetActive(i == page);
        txtPage.Content = $"{page + 1}/{panels.Count}";
        prev.Entity.SetActive(page > 0);
        next.Entity.SetActive(page < panels.Count - 1);
    }
}
