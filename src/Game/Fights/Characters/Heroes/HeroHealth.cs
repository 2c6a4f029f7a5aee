using System.Numerics;
using Game.Fights.Effects;
using Game.Fights.Weapons;
using Game.Sound;

namespace Game.Fights.Characters.Heroes;

/// <summary>What hurts, heals, protects and revives the hero. The run remembers the hero's health.</summary>
internal sealed class HeroHealth(APlayer hero)
{
    private const float ShieldProcShare = 0.1f;
    private const float ShieldProcPauseSec = 60;
    private const float HitShake = 0.05f;

    private double shieldProcTime;   // until when hits bring no further shield; in real time, which goes on during a pause
    private double nextGraze;
    private double safeUntil;

    /// <summary>Whether hits do not hurt the hero at the moment: for a short time after each hit, and in the first lesson when he has little health left.</summary>
    public bool IsSpared() => Runtime.Current.Clock.GameTime < safeUntil
        || (DataBase.HasLoaded && DataBase.Current.IsTutorialDungeon() && hero.GetHp() < hero.GetHpMax() / 3);

    public void Stop() => (shieldProcTime, safeUntil) = (0, 0);

    /// <summary>Takes over the health that the run has stored, and shows the health bar.</summary>
    public void Sync()
    {
        if (Run is { } run)
        {
            var saved = run.GetHealth();
            var hp = saved == 0 ? 0 : MathF.Max(hero.GetHp(), saved);
            hp = MathF.Min(hp, hero.MaxHealth());
            run.SetHealth(hp);
            hero.SetHealth(hp, hero.MaxHealth(), MathF.Max(hero.GetShield(), run.GetShield()));
        }
        hero.Hud?.ShowAlways();
    }

    public void RefreshBar() => hero.Hud?.Refresh();

    public void ShowHud(bool visible) => hero.Hud?.SetVisible(visible);

    public void ShowHit(in HitInfo hit)
    {
        hero.Hud?.Refresh();
        hero.Hud?.ShowDamage(hit);
        Store();
        if (hit.HitType == HitType.Evade)
            hero.Sound?.PlayDodge();
        if (hero.HasDodged)
            return;   // nothing has touched the hero, so the player must not feel anything either
        if (hit.KnockBack > 0)
            KnockBack(hit.KnockBack * hit.Direction.OnFloor(), hit.KnockBackSec);
        hero.GetHaptic()?.HeavyImpact();
        hero.GetCamera()?.ShakeAt(hero.GetCenterPosition(), HitShake);
        APlayer.CountRecord(RecordType.Hit);
    }

    public void End(in HitInfo hit)
    {
        hero.Hud?.ShowDamage(hit);
        hero.Hud?.Close();
        hero.Fever.EndFever();
        Store();
    }

    public void ShowPerfectReload()
    {
        hero.Hud?.ShowPerfectReload();
        AEffect.Show(hero, "Effect/Perfect_Reload", hero.GetCenterPosition());
    }

    /// <summary>Lets the player see, hear and feel that a shot has just missed the hero. The effect is stronger when the hero has dashed through the shot.</summary>
    public void Graze(Vector3 place, Vector3 way)
    {
        const double PauseSec = 0.15;
        const float Nudge = 0.04f;
        var now = Runtime.Current.Clock.GameTime;
        if (hero.IsSafe || hero.IsDead() || now < Math.Max(nextGraze, safeUntil))
            return;
        nextGraze = now + PauseSec;
        AEffect.Show(hero, hero.IsDashing ? "Effect/Dodge" : "Effect/Near_Miss", place, way.ToAngle());
        hero.Sound?.PlayGraze();
        hero.GetCamera()?.Push(way.ToUnit() * Nudge, 0.1f);
    }

    public void KnockBack(Vector3 force, float seconds)
    {
        if (!hero.IsLocked)
            OnKnockBack(force, seconds).Forget();
    }

    /// <summary>Heals the hero by a fraction of his full health. Does nothing for a dead hero, who is revived only by <see cref="Respawn"/>.</summary>
    public float Heal(float fraction)
    {
        if (hero.IsDead())
            return 0;
        hero.healSound?.PlaySound(true);
        return Mend(fraction);
    }

    public void AddShield(float amount)
    {
        hero.OwnHealth.AddShield(amount);
        hero.Hud?.Refresh();
        Run?.SetShield(hero.GetShield());
    }

    public void TryShieldProc()
    {
        if (!hero.ShieldBuff.IsVisible() || hero.HasShield() || !hero.Stats.RollStat(StatsSecondaryType.ShieldChance, 0)
            || Runtime.Current.Clock.RealTime < shieldProcTime)
            return;
        AddShield(hero.GetHpMax() * ShieldProcShare);
        shieldProcTime = Runtime.Current.Clock.RealTime + ShieldProcPauseSec;
    }

    public void SetNoDamage(float seconds)
    {
        var now = Runtime.Current.Clock.GameTime;
        if (!hero.IsSafe && now >= safeUntil)
            safeUntil = now + seconds;
    }

    public void Respawn()
    {
        hero.ResetLayer();
        hero.Transform.LocalAngle = 0;
        hero.Transform.LocalScale = Vector3.One;
        hero.StopMove();
        hero.StandUp();
        hero.Model?.Entity.SetActive(false);   // switched off and on, because that restarts the animator
        hero.Model?.Entity.SetActive(true);
        Mend(1);
        hero.Hud?.ShowAlways();
        Refill(hero.GetMovingWeapon());
        Refill(hero.GetFixedWeapon());
        hero.RefreshWeaponHud();
    }

    /// <summary>Lets the player see and hear that the hero is back on his feet.</summary>
    public void ShowRising()
    {
        AEffect.Show(hero, "Effect/Revival", hero.Transform.Position);
        hero.healSound?.PlaySound(true);
        ADungeonSound.Instance?.PlayPotion();
        hero.Sound?.PlayRevive();
    }

    private static DungeonHeroDataWrapper? Run => DataBase.Run?.GetHero();

    private static void Refill(AWeapon? weapon) => weapon?.GetMagazine().Reload(perfect: false);

    private float Mend(float fraction)
    {
        var overflow = hero.OwnHealth.HealByRate(fraction * (1 + hero.Stats.GetRelicValue(RelicActionType.RecoveryHp)));
        hero.Hud?.Refresh();
        hero.Model?.Heal();
        Run?.SetHealth(hero.GetHp());
        return overflow;
    }

    private void Store()
    {
        Run?.SetHealth(hero.GetHp());
        Run?.SetShield(hero.GetShield());
    }

    private async Task OnKnockBack(Vector3 force, float seconds)
    {
        hero.Lock();
        var ownLock = hero.LockCount;
        hero.UnequipWeapon();
        hero.SetFireState(FireState.NoneFire);
        hero.Push(force);
        await Wait.Seconds(seconds, hero.Token);
        if (hero.LockCount == ownLock)   // other code may have locked the hero meanwhile, as at the end of the run, and he has to stay locked
            hero.Unlock();
    }
}
