namespace Game.UI.Lobby.Dungeons;

/// <summary>A sign that something is locked until a certain dungeon is cleared.</summary>
public sealed class UIDungeonCondition : UIObject
{
    public int conditionDungeonId;

    public RowDungeon Dungeon { get; private set; }

    public void SetUp() => Dungeon = DataBase.Current.Tables.FindDungeon(conditionDungeonId);
}
