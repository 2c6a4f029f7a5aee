using Game.Fights.Characters;

namespace Game.Places.BaseCamp;

/// <summary>The way out of the camp, to the dungeon where the hero left off.</summary>
public sealed class ALobbyDungeon : SceneObject
{
    public required ABone uiNode;

    public static RowDungeon CurrentDungeon =>
        DataBase.Current.Tables.FindDungeon(DataBase.Current.GetRecord().GetRecord(RecordType.CurrentDungeon, 0));

    /// <summary>Whether it leads anywhere, and the camp has it by now.</summary>
    public bool IsOpen => Entity.ActiveSelf && CurrentDungeon.IsValid();
}
