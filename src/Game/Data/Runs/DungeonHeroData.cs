namespace Game.Data.Runs;

public sealed class DungeonHeroData
{
    public int id;
    public float health;
    public float shield;
    public float fever;
    public WeaponData movingWeapon = new();
    public WeaponData fixedWeapon = new();
    public WeaponData throwWeapon = new();

    public static DungeonHeroData Default() => new() { id = 1, health = 1 };
}
