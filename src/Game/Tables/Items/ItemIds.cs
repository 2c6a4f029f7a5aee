namespace Game.Tables.Items;

/// <summary>The items that the code knows by id. Everything else about them is in the tables.</summary>
public static class ItemIds
{
    public const int Gold = 9001;   // gold is found in a run, and exchanged for scrap at its end
    public const int Potion = 9100;
    public const int ChestKey = 9701;
    public const int Cash = 9901;
    public const int GunTicket = 9902;
    public const int Scrap = 9903;
    public const int Plans = 9904;
    public const int CrystalKey = 9905;
    public const int Parcel = 9906;
    public const int GoldenParcel = 9907;
    public const int HeroCard = 9908;
    public const int SilverMedal = 9909;
    public const int GoldMedal = 9910;
    public const int SeasonPoint = 9997;   // season points are earned for each kill, and unlock the steps of the season pass
    public const int ActionPoint = 9999;   // action points are counted separately and are never in the inventory
}
