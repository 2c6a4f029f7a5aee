namespace Game.Data.Items;

/// <summary>A weapon slot of a run.</summary>
public sealed class WeaponData
{
    public int id;        // 0: no weapon
    public int ammo;
    public int enforce;   // by how many steps the weapon was improved in this run, 0 to 5

    public static WeaponData Default() => new();
}
