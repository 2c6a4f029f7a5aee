using Game.UI.Items;

namespace Game.UI.Store.Parcels;

/// <summary>Shows what was in a parcel, with armour and other things apart.</summary>
public abstract class UISummonEquipRewardBase : DropParade
{
    public required Entity equipRoot;

    protected override Entity FindList(in Drop drop) =>
        DataBase.Current.Tables.FindEquipment(drop.Id).IsValid() ? equipRoot : itemRoot;

    // A click on an item goes on to the next parcel like any other click.
    protected override void OnCellMade(UIItem cell) => cell.SetButtonEnabled(false);
}

[InLobby]
public sealed class UISummonEquipReward : UISummonEquipRewardBase;

/// <summary>Shows what was in a golden parcel.</summary>
[InLobby]
public sealed class UISummonEquipAReward : UISummonEquipRewardBase;

/// <summary>Explains when a parcel has an extra piece. Its layout holds all texts.</summary>
[InLobby]
public sealed class UIPopupSummonEquipInfo : UIPopup;
