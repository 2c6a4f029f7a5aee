using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Store.Packages;

/// <summary>All packages that begin anew at the same time, and how long that takes.</summary>
public sealed class UIPanelRepeatPackage : UIObject
{
    public RepeatPackageType packageType = RepeatPackageType.Daily;
    public required UIStoreRepeatPackageItem prefab;
    public required Text remainText;
    public UIStoreRepeatPackageItemAds? ads;   // with those of the day

    private readonly List<UIStoreRepeatPackageItem> cards = [];
    private RunningTime timeLeft;
    private Pace pace;

    /// <summary>Told when the player has taken the free package.</summary>
    public event Action? OnFreeTaken;

    protected override void Init()
    {
        base.Init();
        prefab.Close();
        ads?.OnTaken += () => OnFreeTaken?.Invoke();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (DataBase.HasLoaded)
            SetUp();
    }

    protected override void Tick(float deltaTime)
    {
        if (!DataBase.HasLoaded || !pace.IsDue(everySec: 1))
            return;
        if (DataBase.Current.GetStore().RenewPackages(packageType))
        {
            SetUp();
            OnFreeTaken?.Invoke();
        }
        timeLeft.Show(remainText, StoreDataWrapper.GetPackagePeriod(packageType).GetRemainSeconds());
    }

    public void SetUp()
    {
        DataBase.Current.GetStore().RenewPackages(packageType);
        if (cards.Count == 0)
            MakeCards();
        foreach (var card in cards)
            card.SetUp();
        ads?.SetUp();
        pace.Hurry();
    }

    private void MakeCards()
    {
        foreach (var row in StoreRepeatPackageItemQueries.GetRepeatPackagesOfType(DataBase.Current.Tables, packageType))
        {
            var card = prefab.Entity.Copy().Get<UIStoreRepeatPackageItem>()!;
            cards.Add(card);
            card.Open();
            card.SetUp(row.Pid);
        }
    }
}
