namespace Game.Weapons.Arsenal;

/// <summary>The weapons of the hero, by their pictures.</summary>
public static class HeroArsenal
{
    /// <param name="name">the part of the key after "Weapon/"</param>
    public static Entity? BuildWeapon(string name) => Runtime.Current.Sprites.Has("weapon/" + name)
        ? WeaponKit.Build("Weapon/" + name, "weapon/" + name, new ARiffle { camForce = 0.05f }, WeaponClips.Gun)
        : null;

    /// <param name="name">the part of the key after "Damage/"</param>
    public static Entity? BuildShot(string name) => ShotKit.Ray("Damage/" + name, count: 1);
}
