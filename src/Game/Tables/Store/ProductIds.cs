namespace Game.Tables.Store;

/// <summary>The products that the code knows by id. What they bring is in the tables.</summary>
public static class ProductIds
{
    public const string NewcomerPackage = "com.ambergate.kova.newbie";
    public const string ArmourPackage = "com.ambergate.kova.equip1";
    public const string ScrapPackage = "com.ambergate.kova.equip2";
    public const string NewcomerPass = "com.ambergate.kova.vipn";   // later passes for newcomers have a number after this id
    public const string QuickRunPass = "com.ambergate.kova.vipp";   // also lets a third hero go on probes
    public const string SideRunPass = "com.ambergate.kova.vips";
}
