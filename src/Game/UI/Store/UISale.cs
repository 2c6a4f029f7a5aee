using System.Numerics;
using Engine.UI;

namespace Game.UI.Store;

/// <summary>The badge of an offer: how much cheaper it is, how much more it contains, or how much it is worth.</summary>
public sealed class UISale : UIObject
{
    private const float Rise = 9;

    public string sign = "";   // the sign in front of the number, such as a minus
    public required Text saleText;
    public required Entity worth;   // tells below a number without a sign that the offer is worth so much of its price

    private Vector3? middle;

    /// <param name="sale">the number in per mille; 0 hides the badge</param>
    public void SetUp(int sale)
    {
        saleText.Content = sign + NumberFormat.FormatPerMillePercent(sale);
        worth.SetActive(sign.Length == 0);
        middle ??= saleText.Transform.LocalPosition;
        saleText.Transform.LocalPosition = middle.Value + (worth.ActiveSelf ? new Vector3(0, Rise, 0) : default);
        Entity.SetActive(sale > 0);
    }
}
