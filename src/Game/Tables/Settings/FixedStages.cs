namespace Game.Tables.Settings;

/// <summary>
/// For new players: stages with a fixed layout, and weapon wheels that stop at a fixed weapon. Each entry is for one stage, and for the player's first,
/// second or a later run.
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

    /// <summary>A passage between two neighbouring rooms.</summary>
    public sealed class Link
    {
        public int fromX;
        public int fromY;
        public int toX;
        public int toY;
    }

    /// <summary>The weapon at which the weapon wheel stops, and the weapons that it passes before.</summary>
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
