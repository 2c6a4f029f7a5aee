namespace Game.Rooms.Chests;

/// <summary>The reward at the end of a stage.</summary>
public sealed class AStageClearChest : ATreasureChest;
