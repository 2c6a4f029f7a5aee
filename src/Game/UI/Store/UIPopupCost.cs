namespace Game.UI.Store;

/// <summary>Asks before gems are spent.</summary>
[InLobby]
public sealed class UIPopupCost : UIPopupPayment
{
    /// <param name="messageKey">the text key of the question</param>
    /// <param name="cost">the price in gems</param>
    /// <param name="ok">called when the player agrees and can pay</param>
    /// <param name="cancel">called when the player declines</param>
    public UIPopupCost SetUp(string messageKey, int cost, Action? ok, Action? cancel)
    {
        Ask(messageKey, ItemIds.Cash, cost, ok, cancel);
        return this;
    }
}
