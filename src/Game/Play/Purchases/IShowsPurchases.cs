namespace Game.Play.Purchases;

/// <summary>A view that has to be updated after a purchase.</summary>
public interface IShowsPurchases
{
    void RefreshPurchases();
}
