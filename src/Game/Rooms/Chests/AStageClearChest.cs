namespace Game.Rooms.Chests;

public sealed class AStageClearChest : ATreasureChest;
