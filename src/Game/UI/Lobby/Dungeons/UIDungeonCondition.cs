namespace Game.UI.Lobby.Dungeons;

/// <summary>Says that something waits for a dungeon, and knows for which one.</summary>
public sealed class UIDungeonCondition : UIObject
{
    public int conditionDungeonId;

    public RowDungeon Dungeon { get; private set; }

    public void SetUp() => Dungeon = DataBase.Current.Tables.FindDungeon(conditionDungeonId);
}
