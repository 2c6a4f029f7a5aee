using Game.UI.Items;

namespace Game.UI.Results.Quick;

/// <summary>Shows things that the player got, one after the other.</summary>
public abstract class DropParade : UIObject
{
    private const float FirstPauseSec = 0.1f;
    private const float PauseSec = 0.2f;

    public required UIItem itemPrefab;
    public required Entity itemRoot;

    private readonly List<UIItem> cells = [];
    private int showing;

    protected override void Init()
    {
        base.Init();
        itemPrefab.Close();
        this.GetUIManager()?.AddObject(this);
        Close();
    }

    public void SetUp(List<Drop> drops)
    {
        Open();
        Show(drops, ++showing).Forget();
    }

    private async Task Show(List<Drop> drops, int number)
    {
        foreach (var cell in cells)
            cell.Close();
        for (var i = 0; i < drops.Count; i++)
        {
            await Wait.Seconds(i == 0 ? FirstPauseSec : PauseSec, GetCancellationToken());
            if (number != showing)
                return;   // the next one has begun
            if (i == cells.Count)
                cells.Add(itemPrefab.Entity.Copy().Get<UIItem>()!);
            cells[i].SetUp(drops[i].Id, 0, drops[i].Amount, able: true);
            cells[i].Open();
            OnCellShown();
        }
    }

    protected virtual void OnCellShown() { }
}
