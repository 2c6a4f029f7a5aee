using Engine.UI;
using Game.UI.Items;

namespace Game.UI.Store.Parcels;

/// <summary>Shows what was in a parcel: the armour in one group, all other things in another.</summary>
public abstract class UISummonEquipRewardBase : DropParade
{
    public required Entity equipRoot;
    public required Button btnNext;
    public required Text txtLeft;

    private Action? openNext;

    protected override void Init()
    {
        base.Init();
        btnNext.Clicked += () => openNext?.Invoke();
    }

    /// <summary>Shows what was in a parcel, with a button that opens the next one if the player has more.</summary>
    public void SetUp(IReadOnlyList<Drop> drops, int left, Action next)
    {
        SetUp(drops);
        openNext = next;
        txtLeft.Content = NumberFormat.FormatShort(left);
        btnNext.Entity.SetActive(left > 0);
    }

    protected override Entity FindList(in Drop drop) =>
        DataBase.Current.Tables.FindEquipment(drop.Id).IsValid() ? equipRoot : itemRoot;

    // The items are no buttons here, so that a click on one goes on to the next parcel, like a click anywhere else.
    protected override void OnCellMade(UIItem cell) => cell.SetButtonEnabled(false);
}

[InLobby]
public sealed class UISummonEquipReward : UISummonEquipRewardBase;

/// <summary>Shows what was in a golden parcel.</summary>
[InLobby]
public sealed class UISummonEquipAReward : UISummonEquipRewardBase;

/// <summary>Explains which parcels contain an extra piece of armour. All its texts are in the layout.</summary>
[InLobby]
public sealed class UIPopupSummonEquipInfo : UIPopup;
