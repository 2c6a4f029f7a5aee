using System.Globalization;
using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Ranking;

/// <summary>The profile of a rival in the ranking race, with the hero and the gear.</summary>
[InLobby]
public sealed class UIPopupOtherPlayer : UIPopup
{
    public required UIHeroPicture hero;
    public required Text txtName;
    public required Text txtLevel;
    public required Text txtCombat;
    public required UIItemStar star;
    public required UIGrade grade;
    public required Entity online;
    public required Entity myPlayer;
    public required UIOtherPlayerSlot weapon;
    public required UIOtherPlayerSlot helmet;
    public required UIOtherPlayerSlot armor;
    public required UIOtherPlayerSlot gloves;
    public required UIOtherPlayerSlot shoes;
    public UIOtherPlayerSlot[] relics = [];

    private static DataBase Data => DataBase.Current;

    public void SetUp(BotDataWrapper entrant)
    {
        myPlayer.SetActive(entrant.IsPlayer());
        online.SetActive(!entrant.IsPlayer() && entrant.IsOnline());
        if (entrant.IsPlayer())
            ShowPlayer();
        else
            ShowRival(Data.Tables.FindBot(entrant.GetRowId()), entrant.GetCurrentRating());
    }

    private void ShowPlayer()
    {
        var (lobby, heroId) = (Data.GetLobby(), Data.SelectedHero);
        var items = lobby.GetInventory();
        hero.Show(heroId);
        ShowHero(heroId, Data.GetOperationRank().GetLevel(), Data.GetRecord().GetRecord(RecordType.CombatRate, 0));
        star.SetUp(heroId);
        var worn = lobby.GetHeroDatas().GetHero(heroId).GetRelicSlots().Select(slot => slot.GetId()).ToList();
        for (var i = 0; i < relics.Length; i++)
            relics[i].SetUp(items.FindItem(i < worn.Count ? worn[i] : 0));
        ShowWorn(weapon, EquipCategory.MovingWeapon);
        ShowWorn(helmet, EquipCategory.Helmet);
        ShowWorn(armor, EquipCategory.Armor);
        ShowWorn(gloves, EquipCategory.Gloves);
        ShowWorn(shoes, EquipCategory.Shoes);
    }

    private void ShowRival(in RowBot row, int rating)
    {
        hero.Show(row.HeroId, row.MovingWeaponId);
        ShowHero(row.HeroId, row.HeroLevel, rating);
        star.SetStar(row.HeroStar);
        ReadOnlySpan<(int Id, int Level)> worn =
            [(row.RelicId1, row.RelicLevel1), (row.RelicId2, row.RelicLevel2), (row.RelicId3, row.RelicLevel3), (row.RelicId4, row.RelicLevel4), (row.RelicId5, row.RelicLevel5)];
        for (var i = 0; i < relics.Length; i++)
            relics[i].SetUp(ItemDataWrapper.Describe(worn[i].Id, worn[i].Level));
        weapon.SetUp(ItemDataWrapper.Describe(row.MovingWeaponId, row.MovingWeaponLevel, row.MovingWeaponStar));
        helmet.SetUp(ItemDataWrapper.Describe(row.HelmetId, row.HelmetLevel));
        armor.SetUp(ItemDataWrapper.Describe(row.ArmorId, row.ArmorLevel));
        gloves.SetUp(ItemDataWrapper.Describe(row.GlovesId, row.GlovesLevel));
        shoes.SetUp(ItemDataWrapper.Describe(row.ShoesId, row.ShoesLevel));
    }

    private void ShowHero(int heroId, int level, int rating)
    {
        var row = Data.Tables.FindItem(heroId);
        txtName.Content = RowText.GetText(row.Name);
        txtLevel.Content = NumberFormat.FormatLevel(level);
        txtCombat.Content = rating.ToString(CultureInfo.InvariantCulture);
        grade.SetGrade(row.ItemGrade);
    }

    private static void ShowWorn(UIOtherPlayerSlot slot, EquipCategory category) =>
        slot.SetUp(Data.GetLobby().GetInventory().FindItemByUid(Data.GetLobby().GetEquipment().GetEquipped(category)));
}
