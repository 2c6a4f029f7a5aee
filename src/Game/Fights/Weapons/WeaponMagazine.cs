namespace Game.Fights.Weapons;

/// <summary>The shots that a weapon has left. After a perfect reload they are critical more often, with more damage.</summary>
public sealed class WeaponMagazine : FrameworkObject
{
    private int rounds;
    private int size = 1;
    private bool isPerfect;
    private float criticalChance;
    private float criticalDamage;

    public override void OnAllocate()
    {
        base.OnAllocate();
        (rounds, size, isPerfect, criticalChance, criticalDamage) = (0, 0, false, 0, 0);
    }

    public void SetUp(int reload, float bonusCriticalChance, float bonusCriticalDamage) =>
        (size, criticalChance, criticalDamage) = (reload, bonusCriticalChance, bonusCriticalDamage);

    public void Reload(bool perfect) => (rounds, isPerfect) = (size, perfect);

    public bool TryTakeRound()
    {
        if (rounds <= 0)
            return false;
        rounds--;
        return true;
    }

    public int GetRounds() => rounds;

    public int SetRounds(int value) => rounds = value;

    public int GetSize() => size;

    public bool IsEmpty() => rounds <= 0;

    public bool IsNotFull() => rounds != size;

    public float GetBonusCriticalChance() => isPerfect ? criticalChance : 0;

    public float GetBonusCriticalDamage() => isPerfect ? criticalDamage : 0;
}
