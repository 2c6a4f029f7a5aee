using Game.Fights.Characters;

namespace Game.Places.BaseCamp;

/// <summary>The gate of the camp. It leads to the dungeon where the hero was last.</summary>
public sealed class ALobbyDungeon : SceneObject
{
    public required ABone uiNode;

    public static RowDungeon CurrentDungeon =>
        DataBase.Current.Tables.FindDungeon(DataBase.Current.GetRecord().GetRecord(RecordType.CurrentDungeon, 0));

    /// <summary>Whether the camp already has the gate, and there is a dungeon behind it.</summary>
    public bool IsOpen => Entity.ActiveSelf && CurrentDungeon.IsValid();
}
