using Engine.UI;
using Game.Services.Purchases;
using Game.UI.Common;

namespace Game.UI.Store;

/// <summary>Asks as the store of a phone would. Nothing is charged, and it says so.</summary>
[InLobby, InRun]
public sealed class UIPopupTestStore : UIPopup, IPurchaseQuestion
{
    public required Text nameText;
    public required Text priceText;
    public required Button btnBuy;
    public required Button btnCancel;
    public required Button btnLater;
    public required Button btnFail;

    private TaskCompletionSource<PurchaseAnswer>? answer;

    protected override void Init()
    {
        base.Init();
        ViewOrder.Raise(this, ViewOrder.System);   // the game waits behind it
        btnCancel.Clicked += Close;
        btnBuy.Clicked += () => Answer(PurchaseAnswer.Paid);
        btnLater.Clicked += () => Answer(PurchaseAnswer.Deferred);
        btnFail.Clicked += () =>
        {
            answer?.TrySetException(new PurchaseFailedException("PaymentDeclined"));
            Close();
        };
    }

    protected override void OnClose()
    {
        base.OnClose();
        answer?.TrySetResult(PurchaseAnswer.Cancelled);   // the back key ends here too, and means no
    }

    public Task<PurchaseAnswer> Ask(RowStoreProduct product)
    {
        answer = new TaskCompletionSource<PurchaseAnswer>();
        nameText.SetLocalizedText(ProductNames.FindKey(DataBase.Current.Tables, product.Pid));
        priceText.Content = product.Price;
        Open();
        return answer.Task.WaitAsync(GetCancellationToken());   // the scene may unload first
    }

    private void Answer(PurchaseAnswer chosen)
    {
        answer?.TrySetResult(chosen);
        Close();
    }
}
