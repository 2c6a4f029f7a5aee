namespace Game.Tables.Store;

/// <summary>The products that the code knows by id. What they bring is in the tables.</summary>
public static class ProductIds
{
    public const string NewcomerPackage = "com.ambergate.kova.newbie";
    public const string ArmourPackage = "com.ambergate.kova.equip1";
    public const string ScrapPackage = "com.ambergate.kova.equip2";
    public const string NewcomerPass = "com.ambergate.kova.vipn";   // passes that are offered to newcomers later have this id with a number added
    public const string QuickRunPass = "com.ambergate.kova.vipp";   // also lets the player send a third hero on expeditions
    public const string SideRunPass = "com.ambergate.kova.vips";
}
