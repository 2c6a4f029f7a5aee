using System.Globalization;
using Engine.UI;
using Game.Play.Purchases;
using Game.UI.Store.Money;

namespace Game.UI.Store.Bank;

/// <summary>
/// The bank: a pig that collects a copy of each gem that the player earns. When the pig is full, the player can buy the
/// gems in it.
/// </summary>
[InLobby]
public sealed class UIPopupStoreBank : UIPopup, IShowsPurchases
{
    private const float Third = 0.3333f;
    private const float TwoThirds = 0.6666f;

    public required Image slider;
    public required Text txtNow;
    public required Text txtMax;
    public required UIIAPButton buy;
    public required UIIAPButton buyDisable;   // the grey button that shows the price while the pig is not full yet
    public required Entity effect33Percent;
    public required Entity effect66Percent;
    public required Entity effectMax;
    public required UISale sale;
    public required UISideMenuFirstIAP bannerFirstIAP;

    private int shownAmount;

    // A full pig is only kept for some time. When that ends while the popup is open, the pig has to be shown empty.
    protected override void Tick(float deltaTime)
    {
        if (DataBase.HasLoaded && DataBase.Current.GetStore().GetStoreBank().GetAmount() != shownAmount)
            SetUp();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        SetUp();
    }

    public void SetUp()
    {
        var bank = DataBase.Current.GetStore().GetStoreBank();
        var row = DataBase.Current.Tables.FindStoreBank(bank.GetLevel());
        var fill = Math.Clamp((float)bank.GetAmount() / Math.Max(row.Max, 1), 0, 1);
        var isFull = bank.GetAmount() >= row.Max;
        shownAmount = bank.GetAmount();
        slider.FillAmount = fill;
        txtMax.Content = row.Max.ToString(CultureInfo.InvariantCulture);
        txtNow.Content = isFull ? RowText.GetText("Level_Last") : bank.GetAmount().ToString(CultureInfo.InvariantCulture);
        buy.SetUp(row.Pid);
        buy.Entity.SetActive(isFull);
        buyDisable.SetUp(row.Pid);
        buyDisable.SetInteractable(false);
        buyDisable.Entity.SetActive(!isFull);
        sale.SetUp(row.ValuePercent);
        effectMax.SetActive(isFull);
        effect66Percent.SetActive(!isFull && fill >= TwoThirds);
        effect33Percent.SetActive(fill is >= Third and < TwoThirds);
        if (isFull)
            bannerFirstIAP.SetUp();
        else
            bannerFirstIAP.Close();
    }

    public void RefreshPurchases() => Close();
}
