using Engine.UI;
using Game.Services.Purchases;
using Game.UI.Common;

namespace Game.UI.Store;

/// <summary>Takes the place of a real store's question in builds without such a store. It tells the player that nothing is charged.</summary>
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
        ViewOrder.Raise(this, ViewOrder.System);   // above all other views, as the game waits for the answer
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
        answer?.TrySetResult(PurchaseAnswer.Cancelled);   // the back key closes the popup without an answer, which counts as cancelled
    }

    public Task<PurchaseAnswer> Ask(RowStoreProduct product)
    {
        answer = new TaskCompletionSource<PurchaseAnswer>();
        nameText.SetLocalizedText(ProductNames.FindKey(DataBase.Current.Tables, product.Pid));
        priceText.Content = product.Price;
        Open();
        return answer.Task.WaitAsync(GetCancellationToken());   // the task is cancelled if the scene is unloaded first
    }

    private void Answer(PurchaseAnswer chosen)
    {
        answer?.TrySetResult(chosen);
        Close();
    }
}
