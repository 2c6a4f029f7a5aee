namespace Game.Play.Purchases;

/// <summary>A view that looks different once something has been bought.</summary>
public interface IShowsPurchases
{
    void RefreshPurchases();
}
