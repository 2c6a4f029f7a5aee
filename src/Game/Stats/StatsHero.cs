namespace Game.Stats;

/// <summary>The numbers that a hero fights with, all bonuses included.</summary>
public record struct StatsHero
{
    public float HealthMax;
    public float MoveSpeed;      // units a second
    public int DashMax;
    public float DashSpeed;
    public float DashDistance;
    public float DashCooldown;   // seconds
    public float EvadeChance;
    public int AbsoluteDamageReduction;
}
