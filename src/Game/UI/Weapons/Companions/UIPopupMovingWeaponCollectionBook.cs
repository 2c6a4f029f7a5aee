namespace Game.UI.Weapons.Companions;

/// <summary>The album of all companions, a family in each line.</summary>
[InLobby]
public sealed class UIPopupMovingWeaponCollectionBook : UIPopup
{
    public required UIMovingWeaponCollectionGroup prefab;

    private readonly List<UIMovingWeaponCollectionGroup> lines = [];

    protected override void Init()
    {
        base.Init();
        prefab.Close();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        var count = 0;
        foreach (var group in CollectionItemQueries.GetCollectionGroups(DataBase.Current.Tables))
        {
            if (count == lines.Count)
                lines.Add(prefab.Entity.Copy().Get<UIMovingWeaponCollectionGroup>()!);
            lines[count].Open();
            lines[count++].SetUp(group);
        }
    }
}
