namespace Balance.World;

/// <summary>The ids of what is carried, paid and won.</summary>
internal static class ItemIds
{
    public const int FlightTicket = 701;
    public const int BaitCheese = 711;
    public const int VaultTicket = 721;
    public const int Grenade = 3001;
    public const int HelmetA = 5103;
    public const int Gold = 9001;
    public const int Potion = 9100;
    public const int Heart = 9201;
    public const int Key = 9701;
    public const int Gems = 9901;
    public const int GunTicket = 9902;
    public const int Scrap = 9903;
    public const int Plans = 9904;
    public const int CrystalKey = 9905;
    public const int Parcel = 9906;
    public const int GoldenParcel = 9907;
    public const int HeroCard = 9908;
    public const int SilverMedal = 9909;
    public const int GoldMedal = 9910;
    public const int SeasonPoint = 9997;
    public const int Pep = 9999;
}
