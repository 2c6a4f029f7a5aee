namespace Sdk.Logs;

/// <summary>Something that a shop offers.</summary>
public sealed record CommonLogShopItem(string? Type, long Id, string? Grade, long Price);
