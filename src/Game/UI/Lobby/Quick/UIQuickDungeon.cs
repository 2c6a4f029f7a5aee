using Engine.UI;
using Game.Play;
using Game.Play.Runs;
using Game.UI.Summons;

namespace Game.UI.Lobby.Quick;

/// <summary>Shows the hero on a quick run through the highest cleared dungeon, and the loot.</summary>
[InLobby]
public sealed class UIQuickDungeon : UIObject, IShowsNews
{
    public required Text topStageText;
    public required PictureFrame scene;
    public required Entity from;   // the place from which the rewards fly to their cells
    public List<UISummonItem> summons = [];
    public required UIQuickDungeonReward reward;
    public required Button shade;

    private int nextCell;

    public bool IsBusy => Entity.ActiveSelf;

    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
        from.SetActive(false);
        shade.Clicked += static () => { };   // without a handler, a press or Escape would reach the popup behind this view
        Close();
    }

    /// <summary>Shows the run and gives the player the loot. The price has been paid already.</summary>
    public void SetUp(int heroId)
    {
        if (this.GetMode<LobbyMode>() is not { QuickDungeon: { } run } lobby)
        {
            Close();
            return;
        }
        var top = DataBase.Current.GetRecord().GetRecord(RecordType.TopDungeon, 0);
        topStageText.Content = $"{RowText.GetWorldMapName(top)} {RowText.GetDungeonName(top)}";
        nextCell = 0;
        foreach (var cell in summons)
            cell.Close();
        scene.Picture = run.Picture;
        run.OnAcquired += ShowDrop;
        reward.SetUp(run);
        run.SetUp(heroId, QuickRunLoot.Give(lobby));
    }

    private void ShowDrop(Drop drop)
    {
        if (nextCell >= summons.Count)
            return;   // all cells are filled; the item is still in the list at the end of the run
        var cell = summons[nextCell++];
        cell.SetUp(drop.Id, 1, drop.Amount, isX10: false, drop.isNew);
        cell.Open();
        cell.FlyFrom(from.Transform.Position);
    }
}
