using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Store.Money;

/// <summary>
/// A button that sells a product for real money. It is hidden while no store is connected. The player gets the goods later, when the store has confirmed the
/// payment.
/// </summary>
public sealed class UIIAPButton : UIObject
{
    public required Button button;
    public required Text costText;

    private string pid = "";

    /// <summary>Raised after each press on the price, whether or not anything was bought.</summary>
    public event Action? OnClick;

    /// <summary>Decides whether the purchase can begin, for example only after the player has made a choice.</summary>
    public Func<bool>? Able { get; set; }

    protected override void Init()
    {
        button.Clicked += Buy;
    }

    public void SetUp(string productId)
    {
        pid = productId;
        costText.Content = this.GetInApp()?.GetPriceText(pid) ?? "";
        button.Entity.SetActive(this.HasStore());
        costText.Entity.SetActive(this.HasStore());
    }

    public void SetInteractable(bool isInteractable) => button.IsInteractable = isInteractable;

    private void Buy()
    {
        if (Able?.Invoke() != false && this.GetInApp()?.Purchase(pid) != true)
            NotOpenYet.Tell(this);
        OnClick?.Invoke();
    }
}
