using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Store.Packages;

/// <summary>All packages that can be bought once in the same period (a day, a week or a month), with the time until the next period.</summary>
public sealed class UIPanelRepeatPackage : UIObject
{
    public RepeatPackageType packageType = RepeatPackageType.Daily;
    public required UIStoreRepeatPackageItem prefab;
    public required Text remainText;
    public UIStoreRepeatPackageItemAds? ads;   // the free package; only the panel of daily packages has one

    private RunningTime timeLeft;

    public event Action? OnFreeTaken;

    private Cells<UIStoreRepeatPackageItem> Cards => field ??= new(prefab);

    protected override void Init()
    {
        prefab.Close();
        Entity.Add(new ClockWatch(FollowTime));
        ads?.OnTaken += () => OnFreeTaken?.Invoke();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (DataBase.HasLoaded)
            SetUp();
    }

    public void SetUp()
    {
        DataBase.Current.GetStore().RenewPackages(packageType);
        if (Cards.Count == 0)
            Build();
        foreach (var card in Cards)
        {
            card.SetUp();
            card.Entity.SetActive(this.HasStore());
        }
        ads?.SetUp();
    }

    private void FollowTime()
    {
        if (DataBase.Current.GetStore().RenewPackages(packageType))
        {
            SetUp();
            OnFreeTaken?.Invoke();
        }
        timeLeft.Show(remainText, StoreDataWrapper.GetPackagePeriod(packageType).GetRemainSeconds());
    }

    private void Build()
    {
        foreach (var row in StoreRepeatPackageItemQueries.GetRepeatPackagesOfType(DataBase.Current.Tables, packageType))
            Cards.Add().SetUp(row.Pid);
    }
}
