namespace Sdk.Logs;

public sealed record CommonLogShopItem(string? Type, long Id, string? Grade, long Price);
