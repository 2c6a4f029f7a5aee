using Engine.UI;
using Game.Play;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Camp.Training;

/// <summary>A row in the training popup: guns of one kind that are trained together, with their present level and the next one.</summary>
public sealed class UITrainingWeapon : UIObject
{
    private const float CheckSec = 3;
    private const float HoldSec = 0.4f;   // how long the button is held until training goes on by itself
    private const float NextSec = 0.1f;

    public required UICostButton levelUpButton;
    public required Text levelTxt;
    public required Text combatTxt;
    public required Entity next;
    public required Text nextCombat;
    public required Text descTxt;
    public required Entity campLimit;
    public required Entity allLearned;
    public required Entity noGun;
    public required Entity levelUp;
    public UIIcon[] guns = [];

    private WeaponSubCategory category;
    private ItemGrade grade;
    private Pace check;
    private float heldSec;

    public bool CanTrainNow => CanTrain(category, grade);

    public bool HasWeapon => HasWeaponOf(category, grade);

    /// <summary>Whether no other training pays as well now.</summary>
    public bool IsBest => DataBase.HasLoaded && CampTasks.FindBestTraining() == (category, grade);

    protected override void Init() => levelUpButton.OnClick += OnClickLevelUp;

    protected override void Tick(float deltaTime)
    {
        GoOn(deltaTime);
        if (!check.IsDue(CheckSec))
            return;
        levelUp.SetActive(CanTrainNow);
        levelUpButton.button.ShowAsMain(IsBest);
    }

    public static bool CanTrain(WeaponSubCategory category, ItemGrade grade) => DataBase.HasLoaded && CampTasks.CanTrain(category, grade);

    public void SetUp(WeaponSubCategory newCategory, ItemGrade newGrade)
    {
        (category, grade) = (newCategory, newGrade);
        var rank = DataBase.Current.GetOperationRank();
        var level = rank.GetMaxWeaponLevel(category, grade);
        var row = DataBase.Current.Tables.FindOperationRankWeapon(level, grade);
        foreach (var (gun, shown) in rank.GetBandWeapons(category, grade).Zip(guns))
            ShowGun(shown, gun.Id);
        levelTxt.Content = NumberFormat.FormatLevel(level);
        combatTxt.Content = NumberFormat.FormatPlus(row.Combat);
        descTxt.Content = RowText.GetText(row.Desc, $"{row.DamageMultiply}");
        var isOpen = row.IsValid() && level < rank.WeaponLevelCap;
        levelUpButton.SetUp(row.CostItemId, row.Cost, disable: !isOpen || !HasWeapon);
        levelUpButton.Entity.SetActive(isOpen);
        next.SetActive(isOpen);
        var nextRow = DataBase.Current.Tables.FindOperationRankWeapon(level + 1, grade);
        nextCombat.Content = NumberFormat.FormatPlus(nextRow.Combat);
        campLimit.SetActive(!isOpen && nextRow.IsValid());
        allLearned.SetActive(!nextRow.IsValid());
        noGun.SetActive(isOpen && !HasWeapon);
        descTxt.Entity.SetActive(!noGun.ActiveSelf);
        levelUpButton.CheckCost = HasWeapon;   // if the player has no such gun, a press must say so and not ask for the price
    }

    public void ResetRedDotTimer() => check.Hurry();

    private static void ShowGun(UIIcon shown, int id)
    {
        var (icon, own) = (DataBase.Current.Tables.FindItem(id).Icon, DataBase.Current.GetLobby().GetInventory().FindItem(id));
        shown.SetUp(own.IsOwned() ? icon : icon + "_B");
    }

    private static bool HasWeaponOf(WeaponSubCategory category, ItemGrade grade) =>
        DataBase.Current.GetLobby().GetInventory().GetFixedWeaponItemsBy(category, grade).Any();

    private static string CategoryWord(WeaponSubCategory category) => category switch
    {
        WeaponSubCategory.Point => "rifle",
        WeaponSubCategory.Area => "heavy",
        WeaponSubCategory.Bow => "bow",
        WeaponSubCategory.Etc => "alien",
        _ => "",
    };

    private static string GradeWord(ItemGrade grade) => grade switch
    {
        ItemGrade.C or ItemGrade.B or ItemGrade.A => "cba",
        ItemGrade.S => "s",
        ItemGrade.SS => "ss",
        _ => "",
    };

    // Trains on for as long as the player holds the button and can pay. Whoever slides off the button wants no more.
    private void GoOn(float seconds)
    {
        var (button, pointer) = (levelUpButton.button, Runtime.Current.Input.Primary);
        var isOff = pointer.IsDown && !button.Entity.Get<Element>()!.ScreenBox.Contains(pointer.Position);
        heldSec = button.IsPressed && !isOff ? heldSec + seconds : 0;
        if (heldSec < HoldSec || !CanTrainNow)
            return;
        heldSec -= NextSec;
        button.SpendPress();
        OnClickLevelUp();
    }

    private void OnClickLevelUp()
    {
        if (!HasWeapon)
        {
            this.GetUIManager().ShowToast(RowText.GetText("NoWeapon"));
            return;
        }
        if (this.GetMode<LobbyMode>()?.TrainWeapon(category, grade) != true)
            return;
        DataBase.Current.GetTutorial().Complete(Lesson.Training);   // saved now and not when the popup closes: it unlocks the dungeons, and the player may close the game
        if (this.GetUIManager().FindObject<UITrainingWeaponResult>() is { } result)
        {
            result.SetUp(category, grade);
            result.Open();
        }
        SetUp(category, grade);
        if (this.GetUIManager().FindPopup<UIPopupTraining>() is { } popup)
        {
            popup.ResetRedDotTimers();
            popup.SetUp();
        }
        TrackingEvents.LogNumberedStep(this.GetTracking(), $"basecamp:training:{CategoryWord(category)}:{GradeWord(grade)}");
    }
}
