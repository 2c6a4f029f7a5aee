namespace Game.Fights.Characters;

/// <summary>Health and shield of a character. Damage takes the shield first.</summary>
public struct HealthInfo(float hp, float hpMax, float shield)
{
    private float _shield = shield;
    private float _hp = hp;
    private readonly float _hpMax = hpMax;   // also the upper limit for the shield that is left after a hit

    public readonly float GetShield() => _shield;

    public readonly float GetHp() => _hp;

    public readonly float GetHpMax() => _hpMax;

    public readonly bool IsAlive() => _hp > 0;

    public readonly bool IsDead() => !IsAlive();

    public void ApplyDamage(float amount)
    {
        if (!(amount > 0))
            return;   // against strong armour the damage of a weak hit may be negative, and would heal
        if (_shield > 0)
        {
            var taken = MathF.Min(_shield, amount);
            _shield = MathUtil.Clamp(_shield - taken, 0, _hpMax);
            amount -= taken;
        }
        if (amount > 0)
            _hp = MathUtil.Clamp(_hp - amount, 0, _hpMax);
    }

    public void AddShield(float amount) => _shield += amount;

    /// <summary>Heals by a fraction of full health. Returns by how much that would exceed full health.</summary>
    public float HealByRate(float rate)
    {
        var healed = _hp + (_hpMax * rate);
        _hp = MathUtil.Clamp(healed, 0, _hpMax);
        return MathF.Max(0, healed - _hpMax);
    }

    public void Dead() => _hp = 0;
}
