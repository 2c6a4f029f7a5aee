using System.Globalization;
using Engine.UI;

namespace Game.UI.Ranking;

/// <summary>Shows a place in the ranking: a medal for the first three, a number for the others.</summary>
public sealed class UIRank : UIObject
{
    public required Entity gold;
    public required Entity silver;
    public required Entity bronze;
    public required Text place;

    public void SetRank(int rank)
    {
        gold.SetActive(rank == 1);
        silver.SetActive(rank == 2);
        bronze.SetActive(rank == 3);
        place.Content = rank > 3 ? rank.ToString(CultureInfo.InvariantCulture) : "";
    }
}
