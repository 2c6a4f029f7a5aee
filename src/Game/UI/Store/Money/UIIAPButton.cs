using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Store.Money;

/// <summary>Buys a product for real money. What was bought comes later, and from elsewhere.</summary>
public sealed class UIIAPButton : UIObject
{
    public required Button button;
    public required Text costText;

    private string pid = "";

    /// <summary>Told after every press, whatever came of it.</summary>
    public event Action? OnClick;

    /// <summary>False holds the purchase back, such as until something was chosen.</summary>
    public Func<bool>? Able { get; set; }

    protected override void Init()
    {
        button.Clicked += Buy;
        button.IsCostly = true;
    }

    public void SetUp(string productId)
    {
        pid = productId;
        costText.Content = this.GetInApp()?.GetPriceText(pid) ?? "";
    }

    public void SetInteractable(bool isInteractable) => button.IsInteractable = isInteractable;

    private void Buy()
    {
        if (Able?.Invoke() != false && this.GetInApp()?.Purchase(pid) != true)
            NotOpenYet.Tell(this);
        OnClick?.Invoke();
    }
}
