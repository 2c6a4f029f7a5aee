using Engine.Animation;

namespace Game.Fights.Weapons.Arsenal;

/// <param name="Weapon">the component that fires</param>
/// <param name="Shot">builds a shot, by its key</param>
internal sealed record WeaponPlan(Func<AWeapon> Weapon, Func<string, Entity> Shot)
{
    public AnimatorController Clips { get; init; } = WeaponClips.Gun;

    /// <summary>The template of the muzzle flash; empty for weapons without a barrel.</summary>
    public string Muzzle { get; init; } = "";

    /// <summary>How long turning barrels need to reach full speed; 0 for guns with a single barrel.</summary>
    public float SpinUpSec { get; init; }

    /// <summary>Builds the pieces into which a shot splits. Their key is that of the shot followed by <see cref="PartKey"/>.</summary>
    public Func<string, Entity>? Part { get; init; }

    public const string PartKey = "/part";

    /// <param name="key">the key of the shot, or of its pieces</param>
    public Entity? BuildShot(string key) => key.EndsWith(PartKey, StringComparison.Ordinal) ? Part?.Invoke(key) : Shot(key);
}
