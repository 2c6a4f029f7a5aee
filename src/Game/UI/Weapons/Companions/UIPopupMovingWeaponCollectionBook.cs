using Game.UI.Widgets;

namespace Game.UI.Weapons.Companions;

/// <summary>The album of all companions, with a family in each line.</summary>
[InLobby]
public sealed class UIPopupMovingWeaponCollectionBook : UIPopup
{
    public required UIMovingWeaponCollectionGroup prefab;

    private Cells<UIMovingWeaponCollectionGroup> Lines => field ??= new(prefab);

    protected override void Init()
    {
        base.Init();
        prefab.Close();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        Lines.Clear();
        foreach (var group in CollectionItemQueries.GetCollectionGroups(DataBase.Current.Tables))
            Lines.Add().SetUp(group);
    }
}
