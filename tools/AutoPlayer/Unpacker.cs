using System.Numerics;
using Game.UI.Pages;
using Game.UI.Store.Parcels;

namespace AutoPlayer;

/// <summary>Unpacks parcels of armour in the shop.</summary>
internal sealed class Unpacker(Runtime runtime) : IErrand
{
    private readonly Views views = new(runtime);

    public string Name => "unpacks";

    public bool HasWork => DataBase.HasLoaded && DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.Equip)
        && (Summons.CanPay(SummonIds.Parcels) || Summons.CanPay(SummonIds.GoldenParcels));

    public Vector2? FindStep()
    {
        var manager = Framework.GetInstance().GetUIManager();
        if (manager.FindIfThere<UISummonEquipReward>() is { Entity.ActiveInHierarchy: true } || manager.FindIfThere<UISummonEquipAReward>() is { Entity.ActiveInHierarchy: true })
            return new Vector2(runtime.Screen.Width / 2, runtime.Screen.Height * 0.05f);
        if (manager.GetTopPopup() != null)
            return null;
        return Framework.GetInstance().GetCurrentMode()?.GetCurrentPage() switch
        {
            PageWorldMap { IsMoving: false } when HasWork => views.Find("storeTab"),
            PageLobbyStore => FindParcel() ?? views.Find("mapTab"),
            _ => null,
        };
    }

    private Vector2? FindParcel()
    {
        foreach (var parcel in runtime.Scenes.FindAll<UISummonEquipButton>())
        {
            if (Summons.CanPay(parcel.summonId) && views.PlaceOf(parcel.button) is { } place)
                return place;
        }
        return null;
    }
}
