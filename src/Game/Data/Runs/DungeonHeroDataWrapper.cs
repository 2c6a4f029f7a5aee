namespace Game.Data.Runs;

/// <summary>Reads and changes the hero of a run, so that a resumed run finds it as it was.</summary>
public readonly struct DungeonHeroDataWrapper(DungeonHeroData? data)
{
    private readonly DungeonHeroData? _data = data;

    public int GetId() => _data?.id ?? 0;

    public void SetId(int id) => _data!.id = id;

    public float GetHealth() => _data?.health ?? 100;

    public void SetHealth(float health) => _data!.health = health;

    public float GetShield() => _data?.shield ?? 0;

    public void SetShield(float shield) => _data!.shield = shield;

    public float GetFever() => _data?.fever ?? 0;

    public void SetFever(float fever) => _data!.fever = fever;

    public WeaponDataWrapper GetMovingWeapon() => new(_data?.movingWeapon);

    public WeaponDataWrapper GetFixedWeapon() => new(_data?.fixedWeapon);

    public WeaponDataWrapper GetThrowWeapon() => new(_data?.throwWeapon);
}
