namespace Game.UI.Store.Funds;

/// <summary>A page or popup with a button to a fund, which marks what can be taken there.</summary>
public interface IHasFund
{
    void RefreshFund();
}
