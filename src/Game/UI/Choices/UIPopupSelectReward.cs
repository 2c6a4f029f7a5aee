using System.Numerics;
using Engine.UI;
using Game.UI.Store.Packages;
using Game.UI.Widgets;

namespace Game.UI.Choices;

/// <summary>Lets the player choose one thing of a given kind and grade, for packages whose contents the player can choose.</summary>
[InLobby]
public sealed class UIPopupSelectReward : UIPopup, IChoosesContent
{
    private const int MaxColumns = 3;
    private const float LargestCell = 340;

    public required UISelectItem prefab;
    public required GridLayout list;
    public required UISelectRewardDetail detail;
    public required Button selectItem;

    private int selectedId;
    private Action<int>? whenChosen;

    private static ITableStore Tables => DataBase.Current.Tables;

    private Cells<UISelectItem> Cells => field ??= new(prefab, cell => cell.OnSelect += OnItemSelected);

    protected override void Init()
    {
        base.Init();
        prefab.Close();
        selectItem.Clicked += OnConfirmClicked;
    }

    public void Ask(PackageRewardType rewardType, int amount, Action<int> then)
    {
        whenChosen = then;
        Open();
        SetUp(rewardType, amount);
    }

    public void SetUp(PackageRewardType rewardType, int amount)
    {
        selectedId = 0;
        Cells.Clear();
        foreach (var itemId in FindCandidates(rewardType))
            Cells.Add().SetUp(itemId, amount);
        FillList();
        detail.Entity.SetActive(Cells.Count > 0);
        selectItem.IsInteractable = Cells.Count > 0;
        SelectFirst().Forget();
    }

    private static IEnumerable<int> FindCandidates(PackageRewardType rewardType)
    {
        var (type, grade) = KindOf(rewardType);
        return Tables.GetRows<RowItem>()
            .Where(row => row.ItemType == type && row.ItemGrade == grade && IsAble(row))
            .Select(row => row.Id);
    }

    private static (ItemType Type, ItemGrade Grade) KindOf(PackageRewardType rewardType) => rewardType switch
    {
        PackageRewardType.SelectRelic => (ItemType.Relic, ItemGrade.S),
        >= PackageRewardType.SelectHeroC => (ItemType.Hero, ItemGrade.C + (rewardType - PackageRewardType.SelectHeroC)),
        >= PackageRewardType.SelectEquipmentC => (ItemType.Equipment, ItemGrade.C + (rewardType - PackageRewardType.SelectEquipmentC)),
        >= PackageRewardType.SelectMovingWeaponC => (ItemType.MovingWeapon, ItemGrade.C + (rewardType - PackageRewardType.SelectMovingWeaponC)),
        _ => (ItemType.None, (ItemGrade)(-1)),
    };

    private static bool IsAble(in RowItem row) => row.ItemType switch
    {
        ItemType.MovingWeapon => Tables.FindWeaponNew(row.Id).IsValid(),
        ItemType.Equipment => Tables.FindEquipment(row.Id).IsValid(),
        ItemType.Hero => Tables.FindHeroNew(row.Id).IsValid() && !DataBase.Current.GetLobby().GetInventory().HasHero(row.Id),
        _ => true,
    };

    // Fills the list. The fewer things there are, the larger they are shown.
    private void FillList()
    {
        var (count, gap, pattern) = (Math.Max(1, Cells.Count), list.Gap.X, prefab.Entity.Get<Element>()!.Size.X);
        var (size, columns) = Enumerable.Range(1, MaxColumns).Select(columns => (SizeIn(columns), columns)).Max();
        size = Math.Clamp(size, pattern, LargestCell);
        (list.Columns, list.CellSize) = (size > pattern ? columns : MaxColumns, new Vector2(size));
        foreach (var cell in Cells)
        {
            cell.Entity.Get<Element>()!.ContentScale = size / pattern;
            cell.Transform.LocalScale = new Vector3(size / pattern, size / pattern, 1);
        }

        float SizeIn(int columns)
        {
            var fields = new Vector2(columns, (count + columns - 1) / columns);
            var sizes = ((list.GrowsFrom ?? list.Entity.Get<Element>()!.Size) + new Vector2(gap)) / fields;
            return MathF.Min(sizes.X, sizes.Y) - gap;
        }
    }

    private async Task SelectFirst()
    {
        await Wait.NextFrame(GetCancellationToken());
        Cells.FirstOrDefault()?.Select();
    }

    private void OnItemSelected(int itemId)
    {
        selectedId = itemId;
        detail.SetUp(itemId);
    }

    private void OnConfirmClicked()
    {
        if (selectedId == 0)
            return;
        Close();
        whenChosen?.Invoke(selectedId);
    }
}
