using Game.UI.Items;

namespace Game.UI.Store.Parcels;

/// <summary>Shows what was in a parcel, armour apart from the rest.</summary>
public abstract class UISummonEquipRewardBase : DropParade
{
    public required Entity equipRoot;

    protected override Entity FindList(in Drop drop) =>
        DataBase.Current.Tables.FindEquipment(drop.Id).IsValid() ? equipRoot : itemRoot;

    protected override void OnCellMade(UIItem cell) => cell.SetButtonEnabled(false);   // a click goes on to the next parcel, wherever it falls
}

[InLobby]
public sealed class UISummonEquipReward : UISummonEquipRewardBase;

/// <summary>For the golden ones.</summary>
[InLobby]
public sealed class UISummonEquipAReward : UISummonEquipRewardBase;

/// <summary>How the extra piece comes; its layout says it all.</summary>
[InLobby]
public sealed class UIPopupSummonEquipInfo : UIPopup;
