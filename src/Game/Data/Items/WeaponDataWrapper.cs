/*
 * Passes reads and changes through to one shared WeaponData, so copies of the struct agree;
 * without it, stored values read as 0 and changes are dropped.
 */
namespace Game.Data.Items;

/// <summary>Reads and changes a weapon slot of a run; empty without a run.</summary>
public readonly struct WeaponDataWrapper(WeaponData? data)
{
    private const int MostEnforce = 5;

    private readonly WeaponData? _data = data;

    public bool IsEmpty() => GetId() == 0;

    public int GetId() => _data?.id ?? 0;

    public void SetId(int id) => _data?.id = id;

    public int GetAmmo() => _data?.ammo ?? 0;

    public void SetAmmo(int ammo) => _data?.ammo = Math.Max(ammo, 0);

    /// <summary>
    /// At 0 ammo, SetAmmo raises the resulting -1 back to 0.
    /// </summary>
    public void UseAmmo() => SetAmmo(GetAmmo() - 1);

    public int GetEnforce() => _data?.enforce ?? 0;

    public void AddEnforce() => _data?.enforce = Math.Min(_data.enforce + 1, MostEnforce);

    public int GetMaxEnforce() => MostEnforce;
}
