namespace Engine.Drawing;

/// <summary>Another colouring of a sprite. The last four are the stone of the other dungeon themes.</summary>
public enum Look
{
    Plain,

    /// <summary>What cannot be used now.</summary>
    Grey,

    /// <summary>Only the shape, in ink.</summary>
    Dark,
    Crypt,
    Mine,
    Hive,
    Forge,
    Frost,
}
