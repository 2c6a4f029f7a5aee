namespace Balance.World;

/// <summary>
/// The planned first visit of each stage of the first area: its rooms and their order, and the gun on which the wheel stops. Rooms whose
/// names are beside or below each other have a door between them; a point is an empty place. Later visits are random, as everywhere.
/// </summary>
internal sealed record FirstEvening(int Dungeon, int Stage, int Gun, string Map)
{
    /// <summary>The number of lost runs after which the plan still applies.</summary>
    public const int Retries = 3;

    public static readonly FirstEvening[] All =
    [
        new(1, 1, 2103, """
            start well chest
            .     .    urn-shop
            .     .    stairs
            """),
        new(1, 2, 2103, """
            start cloister shop
            .     .        bridge
            """),
        new(2, 1, 2102, """
            .     chest   .
            start kennel  .
            .     agility .
            .     plot    stairs
            """),
        new(2, 2, 2102, """
            .      health   start
            scroll .        urn-shop
            ponds  crossing shop
            """),
        new(3, 1, 2302, """
            health doormat   start
            .      letterbox .
            chest  baths     stairs
            """),
        new(3, 2, 2302, """
            .     shop      .
            start turnstile .
            .     drying    .
            .     moat      bridge
            """),
        new(4, 1, 2203, """
            stairs chamber   .
            .      hopscotch .
            chest  cat-flap  start
            """),
        new(4, 2, 2203, """
            start canal    health
            .     nave     .
            shop  urn-shop pad
            """),
        new(5, 1, 2202, """
            .     chest    .
            start patch    .
            .     plot     .
            .     crossing stairs
            """),
        new(5, 2, 2202, """
            health letterbox start
            .      wood      .
            shop   kennel    scroll
            """),
        new(6, 1, 2101, """
            start vacancy   chest
            .     hopscotch .
            .     gallery   stairs
            """),
        new(6, 2, 2101, """
            .     shop   .
            start island .
            .     moat   health
            .     boss   .
            """),
    ];
}
