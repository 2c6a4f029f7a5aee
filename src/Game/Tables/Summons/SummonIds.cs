namespace Game.Tables.Summons;

/// <summary>The summons that the code knows by id.</summary>
public static class SummonIds
{
    public const int Guns = 1;
    public const int Relics = 2;
    public const int Parcels = 3;
    public const int GoldenParcels = 4;
    public const int Elite = 5;
}
