using Engine.UI;

namespace Game.UI.Widgets;

/// <summary>Shows how much the player has of an item, in the run or in the lobby.</summary>
public sealed class UICurrency : UIObject
{
    public enum Type
    {
        Dungeon = 0,
        Lobby = 1,
    }

    public int id;
    public Type type;
    public required UIIcon icon;
    public required Text amount;

    public int Id => id;

    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
        Entity.Add(new ItemWatch(OnItemChanged));
        Runtime.Current.Interface.TextsChanged += Refresh;   // other languages write large amounts in another way
        Refresh();
    }

    protected override void Release()
    {
        Runtime.Current.Interface.TextsChanged -= Refresh;
        base.Release();
    }

    public void SetUp(int itemId)
    {
        id = itemId;
        Refresh();
    }

    public void ShowIcon(bool show) => icon.Entity.SetActive(show);

    public void ShowAmount(bool show) => amount.Entity.SetActive(show);

    public void Refresh()
    {
        if (!DataBase.HasLoaded)
            return;
        var data = DataBase.Current;
        var row = data.Tables.FindItem(id);
        if (!row.IsValid())
            return;
        icon.SetUp(row.Icon);
        var run = data.GetDungeon();
        var owned = type == Type.Lobby ? data.GetLobby().GetInventory().GetAmount(id) : run.GetHeldAmount(id);
        if (type == Type.Dungeon)
        {
            Entity.SetActive(owned > 0 && id switch
            {
                ItemIds.ChestKey => !run.IsInProgress() || run.IsRoguelikeDungeon(),
                ItemIds.ActionPoint => !data.IsTutorialDungeon(),
                _ => true,
            });
        }
        var text = NumberFormat.FormatShort(owned);
        var key = data.Tables.FindSubDungeonKey(id);
        amount.Content = key.IsValid() ? $"{CostColors.Mark(text, owned < 1)}/{key.GetMaxAmount()}" : text;
    }

    private void OnItemChanged(int itemId)
    {
        if (itemId == id)
            Refresh();
    }
}
