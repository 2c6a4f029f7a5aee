using Engine.UI;
using Game.UI.Common;
using Game.UI.Items;

namespace Game.UI.Weapons;

/// <summary>
/// All large guns, with a tab for each kind. The guns of a kind form three groups by grade (C to A, S, and SS), and those of a group have the same level.
/// </summary>
[InLobby]
public sealed class UIPopupArmory : UIWeaponShelves
{
    public required UIWeapon weaponC;
    public required UIWeapon weaponB;
    public required UIWeapon weaponA;
    public required Text levelA;
    public required Text levelS;
    public required Text levelSS;

    protected override void Init()
    {
        base.Init();
        foreach (var card in new[] { weaponC, weaponB, weaponA })
            card.OnClick += this.ShowItemInfo;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        SetUp();
        this.GetUIManager().FindObject<UITutorial>()?.ShowTutorial(Lesson.Armory);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Data.GetTutorial().Complete(Lesson.Armory);
    }

    public void SetUp() => SetUp(Selected);

    public override void SetUp(WeaponSubCategory category)
    {
        Cards.Clear();
        var low = new[] { (ItemGrade.C, weaponC), (ItemGrade.B, weaponB), (ItemGrade.A, weaponA) }
            .Select(place => (Row: GetGuns(category, place.Item1).FirstOrDefault(), Card: place.Item2)).ToList();
        foreach (var (row, card) in low)
        {
            card.Open();
            card.SetUp(row.Id, mustHas: false);
        }
        levelA.Content = WriteLevel(low.Select(place => place.Row));
        ShowBand(category, ItemGrade.S, rootS, levelS);
        ShowBand(category, ItemGrade.SS, rootSS, levelSS);
    }

    private static IEnumerable<RowWeaponNew> GetGuns(WeaponSubCategory category, ItemGrade grade) =>
        WeaponNewQueries.GetWeaponsBySubCategoryGrade(Data.Tables, category, grade);

    private static string WriteLevel(IEnumerable<RowWeaponNew> guns) =>
        NumberFormat.FormatLevel(guns.Select(row => Data.GetLobby().GetInventory().GetLevel(row.Id)).DefaultIfEmpty(1).Max());

    private void ShowBand(WeaponSubCategory category, ItemGrade grade, GridLayout shelf, Text level)
    {
        var guns = GetGuns(category, grade).OrderBy(row => row.Order).ToList();
        Cards.Show(guns, shelf);
        level.Content = WriteLevel(guns);
    }
}
