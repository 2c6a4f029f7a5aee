namespace Game.Tables.Settings;

/// <summary>
/// Stages with a fixed layout, and wheels that stop at a fixed weapon. Each is used only in one stage, and only on the
/// player's first, second, … run.
/// </summary>
public sealed class FixedStages : SettingsAsset<FixedStages>
{
    public List<Stage> stages = [];
    public List<Weapon> weapons = [];

    public Stage? FindStage(int dungeonId, int stageId, int enterDungeonCount) => stages.Find(stage =>
        stage.dungeonId == dungeonId && stage.stageId == stageId && stage.enterDungeonCount == enterDungeonCount);

    public Weapon? FindWeapon(int dungeonId, int stageId, int enterDungeonCount) => weapons.Find(weapon =>
        weapon.dungeonId == dungeonId && weapon.stageId == stageId && weapon.enterDungeonCount == enterDungeonCount);

    public sealed class Stage
    {
        public int dungeonId;
        public int stageId;
        public int enterDungeonCount;
        public int sizeX;
        public int sizeY;
        public List<Room> rooms = [];
        public List<Link> links = [];

        public Room? FindRoom(int x, int y) => rooms.Find(room => room.x == x && room.y == y);
    }

    public sealed class Room
    {
        public int roomId;
        public int x;
        public int y;
    }

    /// <summary>A passage between two neighbouring cells.</summary>
    public sealed class Link
    {
        public int fromX;
        public int fromY;
        public int toX;
        public int toY;
    }

    /// <summary>The weapon at which the wheel stops, and those that it passes.</summary>
    public sealed class Weapon
    {
        public int dungeonId;
        public int stageId;
        public int enterDungeonCount;
        public int succeedWeaponId;
        public int failedWeaponId1;
        public int failedWeaponId2;
        public int failedWeaponId3;
        public int failedWeaponId4;
    }
}
