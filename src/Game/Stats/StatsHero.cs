namespace Game.Stats;

/// <summary>The values with which a hero fights, including all bonuses.</summary>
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
