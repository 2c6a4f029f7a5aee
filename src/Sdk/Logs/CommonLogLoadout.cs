namespace Sdk.Logs;

/// <summary>The ids of what the player carries.</summary>
public sealed record CommonLogLoadout(
    IReadOnlyList<long>? Hero = null,
    IReadOnlyList<long>? WeaponMoving = null,
    IReadOnlyList<long>? WeaponFixed = null,
    IReadOnlyList<long>? Relic = null,
    IReadOnlyList<long>? Equipment = null);
