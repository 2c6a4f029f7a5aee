namespace Balance.World;

/// <summary>Ids of items that only tables use, or that have another name in the code than for players. All others are in the game's own list.</summary>
internal static class ItemIds
{
    public const int FlightTicket = 701;
    public const int BaitCheese = 711;
    public const int VaultTicket = 721;
    public const int Grenade = 3001;
    public const int HelmetA = 5103;
    public const int Heart = 9201;
    public const int Key = ChestKey;
    public const int Gems = Cash;
    public const int Pep = ActionPoint;
}
