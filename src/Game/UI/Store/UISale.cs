using Engine.UI;

namespace Game.UI.Store;

/// <summary>The badge of a bargain: how much less it costs, how much more it holds, or what it is worth beside its price.</summary>
public sealed class UISale : UIObject
{
    public string sign = "";   // before the number
    public required Text saleText;

    /// <param name="sale">per mille; without any there is no badge</param>
    public void SetUp(int sale)
    {
        saleText.Content = sign + NumberFormat.FormatPerMillePercent(sale);
        Entity.SetActive(sale > 0);
    }
}
