using Game.Fights.Effects;
using Game.Sound;

namespace Game.Fights.Characters.Heroes;

/// <summary>The sounds of the hero: steps, shield, and a heartbeat when its health is low.</summary>
public sealed class AHeroSound : SceneObject
{
    private const float LowHealth = 0.25f;
    private const int LoudBeats = 8;
    private const float SoftBeat = 0.5f;

    public required AAfxSound? shield;
    public required AAfxSound? shieldBreak;
    public required AAfxSound? dodge;
    public required AAfxSound? graze;
    public required AAfxSound? feverEnd;
    public required AAfxSound? lowHealth;
    public required AAfxSound? empty;

    /// <summary>The sound of a step for each kind of room, by the name of its look.</summary>
    public required Dictionary<string, AAfxSound> steps;

    private APlayer? hero;
    private float health;
    private int beats;   // how often the weak heart has beaten since the last wound
    private bool hadShield;
    private bool isSecondStep;

    /// <summary>Whether the hero's health is so low that its heartbeat is heard.</summary>
    public bool HasLoudHeart => hero is { IsSafe: false } && IsInRun && !hero.IsDead() && hero.GetHp() < LowHealth * hero.GetHpMax();

    protected override void Init() => hero = Entity.Get<APlayer>();

    protected override void OnEnabled() => hadShield = false;

    protected override void Tick(float deltaTime)
    {
        if (hero == null || !IsInRun)
            return;
        beats = hero.GetHp() < health ? 0 : beats;
        health = hero.GetHp();
        if (hero.HasShield() != hadShield)
        {
            hadShield = !hadShield;
            (hadShield ? shield : shieldBreak)?.PlaySound(true);
        }
    }

    /// <summary>Called by the walking clip when a foot touches the ground. Every second step raises dust.</summary>
    public void AniEventStep()
    {
        if (hero == null || !IsInRun || hero.IsLocked)
            return;
        if (this.GetSoundManager()?.DungeonTheme is { } theme && steps.TryGetValue(theme, out var step))
            step.PlaySound(true);
        isSecondStep = !isSecondStep;
        if (isSecondStep)
            AEffect.Show(this, "Effect/Step", hero.GetGroundPosition());
    }

    /// <summary>Who has lived with a weak heart for a while knows it: it gets softer, and leaves room for other sounds until the next wound.</summary>
    public void PlayHeartbeat()
    {
        if (lowHealth == null)
            return;
        beats++;
        foreach (var source in lowHealth.audioSourceList)
            source.Volume = beats > LoudBeats ? SoftBeat : 1;
        lowHealth.PlaySound(true);
    }

    public void PlayDodge() => dodge?.PlaySound(true);

    public void PlayGraze() => graze?.PlaySound(true);

    public void PlayFeverEnd() => feverEnd?.PlaySound(true);

    /// <summary>Plays the sound of the hero's revival, which goes on when the hero is taken to another room.</summary>
    public void PlayRevive() => this.GetSoundManager()?.PlayCue("Hero/", "reviveSound", leadsAway: true);

    /// <summary>Played when the player wants to throw or dash, but has no grenade or dash left.</summary>
    public void PlayEmpty() => empty?.PlaySound(true);

    private bool IsInRun => hero?.GetFireState() is FireState.NoneFire or FireState.MovingFire or FireState.FixedFire;
}
