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

    public void LogAdOffer()
    {
        if (buttons.Any(button => button.IsAdReady()))
            ATavrin.LogRewardedAd(AdPlacement.SummonEquip);
    }
}
