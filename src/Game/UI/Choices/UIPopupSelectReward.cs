using Engine.UI;

namespace Game.UI.Choices;

/// <summary>Lets the player choose one thing of a kind and grade, as packages of the shop have it.</summary>
[InLobby]
public sealed class UIPopupSelectReward : UIPopup
{
    private const int KindsOfGrades = 5;

    public required UISelectItem prefab;
    public required UISelectRewardDetail detail;
    public required Button selectItem;

    private readonly List<UISelectItem> cells = [];
    private int selectedId;
    private Action<int>? whenChosen;

    private static ITableStore Tables => DataBase.Current.Tables;

    protected override void Init()
    {
        base.Init();
        prefab.Close();
        selectItem.Clicked += OnConfirmClicked;
    }

    /// <param name="rewardType">what there is to choose from</param>
    /// <param name="amount">how many of it he gets</param>
    /// <param name="then">is told the item</param>
    public void Ask(PackageRewardType rewardType, int amount, Action<int> then)
    {
        whenChosen = then;
        Open();
        SetUp(rewardType, amount);
    }

    public void SetUp(PackageRewardType rewardType, int amount)
    {
        selectedId = 0;
        foreach (var cell in cells)
            cell.Close();
        var count = 0;
        foreach (var itemId in FindCandidates(rewardType))
        {
            if (count == cells.Count)
                AddCell();
            var cell = cells[count++];
            cell.Open();
            cell.SetUp(itemId, amount);
        }
        detail.Entity.SetActive(count > 0);
        selectItem.IsInteractable = count > 0;
        SelectFirst().Forget();
    }

    private void AddCell()
    {
        var cell = prefab.Entity.Copy().Get<UISelectItem>()!;
        cell.OnSelect += OnItemSelected;
        cells.Add(cell);
    }

    private static IEnumerable<int> FindCandidates(PackageRewardType rewardType)
    {
        var (type, grade) = KindOf(rewardType);
        return Tables.GetRows<RowItem>()
            .Where(row => row.ItemType == type && row.ItemGrade == grade && IsAble(row))
            .Select(row => row.Id);
    }

    private static (ItemType Type, ItemGrade Grade) KindOf(PackageRewardType rewardType)
    {
        var number = (int)rewardType - 1;
        return rewardType switch
        {
            PackageRewardType.SelectRelic => (ItemType.Relic, ItemGrade.S),
            >= PackageRewardType.SelectHeroC and <= PackageRewardType.SelectHeroSS => (ItemType.Hero, Grade()),
            >= PackageRewardType.SelectEquipmentC and <= PackageRewardType.SelectEquipmentSS => (ItemType.Equipment, Grade()),
            >= PackageRewardType.SelectMovingWeaponC and <= PackageRewardType.SelectMovingWeaponSS => (ItemType.MovingWeapon, Grade()),
            _ => (ItemType.None, (ItemGrade)(-1)),
        };

        ItemGrade Grade() => (ItemGrade)((number % KindsOfGrades) + 1);
    }

    private static bool IsAble(in RowItem row) => row.ItemType switch
    {
        ItemType.MovingWeapon => WeaponNewQueries.FindWeaponNew(Tables, row.Id).IsValid(),
        ItemType.Equipment => EquipmentQueries.FindEquipment(Tables, row.Id).IsValid(),
        ItemType.Hero => HeroNewQueries.FindHeroNew(Tables, row.Id).IsValid() && !DataBase.Current.GetLobby().GetInventory().HasHero(row.Id),
        _ => true,
    };

    private async Task SelectFirst()
    {
        await Wait.NextFrame(GetCancellationToken());
        cells.Find(cell => cell.Entity.ActiveSelf)?.Select();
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
