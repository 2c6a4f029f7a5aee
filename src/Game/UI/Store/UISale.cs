using Engine.UI;

namespace Game.UI.Store;

/// <summary>The badge of an offer: how much cheaper it is, how much more it contains, or how much it is worth.</summary>
public sealed class UISale : UIObject
{
    public string sign = "";   // the sign in front of the number, such as a minus
    public required Text saleText;

    /// <param name="sale">the number in per mille; 0 hides the badge</param>
    public void SetUp(int sale)
    {
        saleText.Content = sign + NumberFormat.FormatPerMillePercent(sale);
        Entity.SetActive(sale > 0);
    }
}
