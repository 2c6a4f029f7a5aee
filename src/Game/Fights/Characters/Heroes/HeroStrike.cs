/*
 * Adds up the extra damage for one hit from the kind of target, the hit type, the hero's health
 * and the gold he carries. Asking for the bonus also changes the fight: it may raise a shield,
 * lengthen fever, trigger the critical strike and spend gold. GetBonus must therefore run once for
 * each hit that is dealt, not for a preview.
 */
namespace Game.Fights.Characters.Heroes;

/// <summary>What relics, luck and fever add to a hit that the hero deals.</summary>
internal sealed class HeroStrike(APlayer hero)
{
    // The sum of all bonuses for a hit. Each is a share of the damage without any bonus.
    public float GetBonus(IHittable target, HitType hitType, float damage)
    {
        if (hero.GetMode<IFightMode>() is not { } mode)
            return 0;
        var stats = hero.Stats;
        hero.TryShieldProc();
        var bonus = 0f;
        switch (target.GetHitterType())
        {
            case HitterType.Boss:
                bonus += Share(RelicActionType.DamageBossMonster, FortuneActionType.DamageBossMonster);
                break;
            case HitterType.Elite:
                bonus += Share(RelicActionType.DamageEliteMonster, FortuneActionType.DamageEliteMonster);
                break;
            case HitterType.Monster when hitType == HitType.HeadShot:
                bonus += hero.GetHpMax();
                break;
            case HitterType.Monster:
                bonus += Share(RelicActionType.DamageNormalMonster, FortuneActionType.DamageNormalMonster);
                break;
        }
        if (hitType == HitType.Critical)
        {
            // Fever is extended before its critical bonus is read. With 100 damage, a stat of 0.5
            // and a fever bonus of 0.2, this adds 70.
            hero.Fever.ExtendOnCritical();
            bonus += damage * (stats.GetStat(StatsSecondaryType.CriticalDamage, 0)
                + hero.Fever.GetCriticalDamageBonus() + hero.ShieldBuff.GetCriticalDamageBonus());
            hero.CriticalStrike.Trigger();
        }
        bonus += damage * stats.GetRelicValue(RelicActionType.DamageHasGold);
        if (IsNearly(hero.GetHp(), hero.GetHpMax()))
            bonus += damage * stats.GetRelicValue(RelicActionType.DamageFullHp);
        // Exactly half health earns nothing here.
        if (hero.GetHp() < 0.5f * hero.GetHpMax())
            bonus += damage * stats.GetRelicValue(RelicActionType.DamageWeakHp);
        var bought = damage * stats.GetRelicValue(RelicActionType.DamageSpendGold);
        // Gold is looked up and spent only when the relic adds damage, one piece for each hit.
        if (bought > 0 && DataBase.Current.GetDungeon().GetInventory().GetAmount(ItemIds.Gold) >= 1)
        {
            bonus += bought;
            mode.UseItem(ItemIds.Gold, 1);
        }
        return bonus;

        float Share(RelicActionType relic, FortuneActionType fortune) =>
            damage * (stats.GetRelicValue(relic) + stats.GetFortuneValue(fortune));
    }

    /// <summary>
    /// The tolerance grows with the values, about 0.001 at 1000 health. The tiny floor lets zero
    /// equal zero despite the strict comparison.
    /// </summary>
    private static bool IsNearly(float one, float other) =>
        MathF.Abs(one - other) < MathF.Max(0.000001f * MathF.Max(MathF.Abs(one), MathF.Abs(other)), 8 * float.Epsilon);
}
