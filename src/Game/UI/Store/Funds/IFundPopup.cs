namespace Game.UI.Store.Funds;

/// <summary>What a layer knows of the window around it.</summary>
public interface IFundPopup
{
    FundCategory Category { get; }

    void RefreshNoAdBanner();
}
