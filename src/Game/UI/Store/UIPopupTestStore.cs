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

    private TaskCompletionSource<bool>? answer;
    private bool agreed;

    protected override void Init()
    {
        base.Init();
        ViewOrder.Raise(this, ViewOrder.System);   // the game waits behind it
        btnCancel.Clicked += Close;
        btnBuy.Clicked += () =>
        {
            agreed = true;
            Close();
        };
    }

    protected override void OnClose()
    {
        base.OnClose();
        answer?.TrySetResult(agreed);   // the back key ends here too, and means no
    }

    public Task<bool> Ask(RowStoreProduct product)
    {
        agreed = false;
        answer = new TaskCompletionSource<bool>();
        nameText.SetLocalizedText(ProductNames.FindKey(DataBase.Current.Tables, product.Pid));
        priceText.Content = product.Price;
        Open();
        return answer.Task.WaitAsync(GetCancellationToken());   // the scene may unload first
    }
}
