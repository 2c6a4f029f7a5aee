namespace Sdk.Logs;

public sealed record CommonLogLoadout(
    IReadOnlyList<long>? Hero = null,
    IReadOnlyList<long>? WeaponMoving = null,
    IReadOnlyList<long>? WeaponFixed = null,
    IReadOnlyList<long>? Relic = null,
    IReadOnlyList<long>? Equipment = null);
