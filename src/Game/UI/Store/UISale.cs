using Engine.UI;

namespace Game.UI.Store;

/// <summary>The badge of what has become cheaper.</summary>
public sealed class UISale : UIObject
{
    public required Text saleText;

    /// <param name="sale">per mille; without any there is no badge</param>
    public void SetUp(int sale)
    {
        saleText.Content = NumberFormat.FormatPerMillePercent(sale);
        Entity.SetActive(sale > 0);
    }
}
