/*
 * Leads the player from the world map to the shop, presses a parcel button that can be paid for,
 * and goes back to the map when none is left. FindStep derives each step from what is on the
 * screen, so no progress is stored here.
 */
using System.Numerics;
using Game.UI.Pages;
using Game.UI.Store.Parcels;

namespace AutoPlayer;

/// <summary>Unpacks parcels of armour in the shop.</summary>
internal sealed class Unpacker : Errand
{
    public override string Name => "unpacks";

    public override bool HasWork => DataBase.HasLoaded && Data.GetOperationRank().IsUnlocked(OperationRankUnlock.Equip)
        && (Summons.CanPay(SummonIds.Parcels) || Summons.CanPay(SummonIds.GoldenParcels));

    public override Vector2? FindStep()
    {
        // These rewards are asked for before the popups, because the next check gives up on
        // whatever popup lies on top.
        if (IsShown<UISummonEquipReward>() || IsShown<UISummonEquipAReward>())
            return EmptyPlace;
        if (Manager.GetTopPopup() != null)
            return null;
        return Page switch
        {
            PageWorldMap { IsMoving: false } when HasWork => Views.Find("storeTab"),
            PageLobbyStore => FindParcel() ?? Views.Find("mapTab"),
            _ => null,
        };
    }

    private Vector2? FindParcel()
    {
        foreach (var parcel in Runtime.Current.Scenes.FindAll<UISummonEquipButton>())
        {
            if (Summons.CanPay(parcel.summonId) && Views.PlaceOf(parcel.button) is { } place)
                return place;
        }
        return null;
    }
}
