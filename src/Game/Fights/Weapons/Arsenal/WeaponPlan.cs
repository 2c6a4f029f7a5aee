using Engine.Animation;

namespace Game.Fights.Weapons.Arsenal;

/// <summary>How a weapon is made: what is held, and what comes out of it.</summary>
/// <param name="Weapon">the component that fires</param>
/// <param name="Shot">one shot, by its key</param>
internal sealed record WeaponPlan(Func<AWeapon> Weapon, Func<string, Entity> Shot)
{
    public AnimatorController Clips { get; init; } = WeaponClips.Gun;

    /// <summary>The template of its flash; nothing for what has no barrel.</summary>
    public string Muzzle { get; init; } = "";

    /// <summary>How long its barrels take to turn at full speed; 0 for guns with a single one.</summary>
    public float SpinUpSec { get; init; }

    /// <summary>What a shot falls into. Its key is that of the shot with <see cref="PartKey"/> behind it.</summary>
    public Func<string, Entity>? Part { get; init; }

    public const string PartKey = "/part";

    /// <param name="key">of the shot, or of what it falls into</param>
    public Entity? BuildShot(string key) => key.EndsWith(PartKey, StringComparison.Ordinal) ? Part?.Invoke(key) : Shot(key);
}
