namespace Game.Play.Runs.Wheels;

/// <summary>What a field of the weapon wheel gives: a weapon with an upgrade level, or loot, of which the field shows the first item.</summary>
public sealed record WheelField(WeaponRouletteEntity Kind, int ItemId, int Enforce, int Amount, IReadOnlyList<Drop> Drops)
{
    public static WheelField OfWeapon(WeaponRouletteEntity kind, int weaponId, int enforce) => new(kind, weaponId, enforce, 1, []);
}

/// <summary>
/// The fields of the weapon wheel and the one on which it will stop, drawn before the wheel turns. <c>IsLucky</c> means that a relic
/// has improved the weapons, <c>IsWon</c> that the player gets something new.
/// </summary>
public sealed record WheelDraw(IReadOnlyList<WheelField> Fields, int Landing, bool IsLucky = false, bool IsWon = true)
{
    public const int FieldCount = 5;

    public WheelField Picked => Fields[Landing];
}
