using Engine.UI;

namespace Game.UI.Lobby.Dungeons;

public sealed class UIDungeon : UIObject
{
    public required Image image;
    public required Text nameText;
    public required Entity lockGo;
    public required Button button;

    public int DungeonId { get; private set; }

    public bool IsLocked => !DataBase.Current.GetRecord().IsDungeonUnlocked(DungeonId);

    public void SetUp(int dungeonId)
    {
        DungeonId = dungeonId;
        nameText.Content = RowText.GetDungeonName(dungeonId);
        lockGo.SetActive(IsLocked);
    }
}
