using Engine.UI;
using Game.Play;
using Game.Play.Purchases;
using Game.Services.Ads;
using Game.UI.Items;
using Game.UI.Store;
using Game.UI.Store.Vip;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Entry;

/// <summary>The popup from which the player enters a side run, a short dungeon beside the campaign.</summary>
[InLobby]
public sealed class UIPopupEnterSubDungeon : UIPopup, IShowsPurchases
{
    public required Entity helicopter;
    public required Entity bigPig;
    public required Entity treasure;
    public required UICostButton btnEnter;
    public required UICostButton btnQuick;
    public required Text txtName;
    public required Text txtDesc;
    public required Text txtRemainTime;
    public List<UIItem> rewards = [];
    public required UIBannerNoAd bannerNoAd;

    private RowDungeon row;
    private RunningTime refillTime;

    private static DataBase Data => DataBase.Current;

    private SideRunFare Fare => new(this, row);

    protected override void Init()
    {
        base.Init();
        btnEnter.OnClick += () => Fare.Pay(() => this.GetMode<LobbyMode>()?.EnterDungeon(row.Id));
        btnQuick.OnClick += Sweep;
    }

    protected override void Tick(float deltaTime)
    {
        if (SideRunFare.Refill<UIPopupEnterSubDungeon>(this))
            SetUp(row.Id);
        var refill = Data.GetSchedule().GetSchedule(ScheduleDataId.SubDungeonKey);
        if (refill.IsValid())
            refillTime.Show(txtRemainTime, refill.GetRemainSeconds());
    }

    public void OpenFor(int dungeonId)
    {
        Open();
        SetUp(dungeonId);
    }

    public void SetUp(int dungeonId)
    {
        row = Data.Tables.FindDungeon(dungeonId);
        helicopter.SetActive(row.DungeonSubType == DungeonSubType.Helicopter);
        bigPig.SetActive(row.DungeonSubType == DungeonSubType.BigPig);
        treasure.SetActive(row.DungeonSubType == DungeonSubType.Treasure);
        txtName.Content = RowText.GetDungeonName(dungeonId);
        txtDesc.Content = RowText.GetText($"DungeonDesc_{dungeonId}");
        rewards.ShowDrops(Data.Tables.FindQuickDungeon(dungeonId).GetDropIds());
        Fare.ShowOn(bannerNoAd, btnEnter, btnQuick);
        var hasPass = Data.GetStore().GetStoreVIP().HasQuickSubDungeon();
        btnQuick.Entity.SetActive(hasPass || this.HasStore());
        if (!hasPass)
            btnQuick.SetUpPass();
        if (Fare.IsAd)
            ATavrin.LogRewardedAd(AdPlacement.EnterSubDungeon);
        refillTime.Clear(txtRemainTime);
    }

    public void RefreshPurchases()
    {
        if (IsOpen())
            SetUp(row.Id);
    }

    private void Sweep()
    {
        var condition = Data.Tables.FindQuickDungeon(row.Id).Condition;
        if (condition > row.Id)
        {
            MustClear.Tell(this, condition);
            return;
        }
        if (!Data.GetStore().GetStoreVIP().HasQuickSubDungeon())
        {
            this.GetUIManager().FindPopup<UIPopupVIP>()?.OpenVipProduct(ProductIds.SideRunPass);
            return;
        }
        Fare.Pay(() =>
        {
            SideRunSweep.Give(this, row);
            SetUp(row.Id);
        });
    }
}
