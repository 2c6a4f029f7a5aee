namespace Game.Play.Runs.Wheels;

/// <summary>What a field of the weapon wheel gives: a weapon, improved so far, or loot, of which it shows the first thing.</summary>
public sealed record WheelField(WeaponRouletteEntity Kind, int ItemId, int Enforce, int Amount, IReadOnlyList<Drop> Drops)
{
    public static WheelField OfWeapon(WeaponRouletteEntity kind, int weaponId, int enforce) => new(kind, weaponId, enforce, 1, []);
}

/// <summary>
/// What the wheel offers and where it will stop, known before it turns. It is lucky when a relic has made the weapons
/// better, and not won when everything stays as it was.
/// </summary>
public sealed record WheelDraw(IReadOnlyList<WheelField> Fields, int Landing, bool IsLucky = false, bool IsWon = true)
{
    public const int FieldCount = 5;

    public WheelField Picked => Fields[Landing];
}
