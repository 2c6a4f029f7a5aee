using Game.Services.Ads;

namespace Game.UI.Store.Parcels;

/// <summary>The section of the shop in which the player opens parcels of armour.</summary>
public sealed class UISummonEquip : UIObject
{
    private UISummonEquipButton[] buttons = [];

    protected override void Init() => buttons = [.. Entity.GetAllInChildren<UISummonEquipButton>(includeInactive: true)];

    public void SetUp()
    {
        foreach (var button in buttons)
            button.SetUp();
    }

    /// <summary>The first button with which the player can open a parcel that he has.</summary>
    public UIObject? FindFull() => Array.Find(buttons, button => button.CanOpen);

    public void LogAdOffer()
    {
        if (buttons.Any(button => button.IsAdReady()))
            ATavrin.LogRewardedAd(AdPlacement.SummonEquip);
    }
}
