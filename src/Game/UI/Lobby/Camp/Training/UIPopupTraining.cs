using Engine.UI;
using Game.UI.Common;
using Game.UI.Lobby.Onboarding;
using Game.UI.Store.Packages;
using Game.UI.Weapons;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Camp.Training;

/// <summary>The popup in which the player trains guns. Guns are trained in groups of the same kind and similar grade.</summary>
[InLobby]
public sealed class UIPopupTraining : UIPopup
{
    public required List<UIWeaponTab> tabs;
    public required UITrainingWeapon weaponA;
    public required UITrainingWeapon weaponS;
    public required UITrainingWeapon weaponSS;
    public required Text maxLevelTxt;
    public required UISideMenuNutPackage nutPackage;

    public event Action? Closed;

    private WeaponSubCategory selected = WeaponSubCategory.Point;

    /// <summary>The buttons that train, one for each band of the chosen kind.</summary>
    public IEnumerable<UICostButton> TrainButtons => Bands.Select(band => band.levelUpButton);

    /// <summary>The button of the training that pays best; null if the player can pay for none of the chosen kind.</summary>
    public UICostButton? BestButton => Bands.FirstOrDefault(band => band.IsBest)?.levelUpButton;

    private IEnumerable<UITrainingWeapon> Bands => [weaponA, weaponS, weaponSS];

    protected override void Init()
    {
        base.Init();
        foreach (var tab in tabs)
            tab.OnSelect += id => OnTabSelected((WeaponSubCategory)id);
        if (!DataBase.HasLoaded)
            return;
        for (var kind = WeaponSubCategory.Etc; kind >= WeaponSubCategory.Point; kind--)
            SetUp(kind);   // fills the popup once for each kind of gun, so that all pictures are loaded before it opens
    }

    public static bool CanTrain(WeaponSubCategory category) => DataBase.HasLoaded && CampTasks.CanTrain(category);

    protected override void OnOpen()
    {
        base.OnOpen();
        if (CampTasks.FindBestTraining() is { } best)
            tabs.Find(tab => tab.Category == best.Kind)?.Select();
        SetUp();
        nutPackage.SetUp();
        this.GetUIManager().FindObject<UITutorial>()?.ShowTutorial(Lesson.Training);
        TrackingEvents.LogNumberedStep(this.GetTracking(), "basecamp:training:open");
    }

    protected override void OnClose()
    {
        base.OnClose();
        this.GetUIManager().FindIfThere<UITrainingWeaponResult>()?.Close();
        DataBase.Current.GetTutorial().Complete(Lesson.Training);
        Closed?.Invoke();
        OfferScrap().Forget();
        this.GetUIManager().FindObject<UILobbyOnboarding>()?.MoveToDungeon().Forget();
    }

    // If training has used up nearly all scrap, offers the player a package of scrap.
    private async Task OfferScrap()
    {
        var (settings, views) = (Runtime.Current.Settings, this.GetUIManager());
        if (settings.GetInt(StoredNotes.ScrapOffer) != 1 || views.FindPopup<UIPopupPackage>() is not { } offer)
            return;
        await Wait.Until(() => !views.HasOpenPopup(), GetCancellationToken());   // waits until all popups are closed: the one from which training was opened may still be there
        if (await offer.OfferNext(ProductIds.ScrapPackage))
            settings.SetInt(StoredNotes.ScrapOffer, 2);
    }

    public void SetUp() => SetUp(selected);

    public void SetUp(WeaponSubCategory category)
    {
        weaponA.SetUp(category, ItemGrade.A);
        weaponS.SetUp(category, ItemGrade.S);
        weaponSS.SetUp(category, ItemGrade.SS);
        maxLevelTxt.Content = NumberFormat.FormatLevel(DataBase.Current.GetOperationRank().WeaponLevelCap);
    }

    public void ResetRedDotTimers()
    {
        foreach (var tab in tabs)
            tab.ResetRedDotTimer();
        ResetBandTimers();
    }

    private void ResetBandTimers()
    {
        weaponA.ResetRedDotTimer();
        weaponS.ResetRedDotTimer();
        weaponSS.ResetRedDotTimer();
    }

    private void OnTabSelected(WeaponSubCategory category)
    {
        selected = category;
        SetUp();
        ResetBandTimers();
    }
}
