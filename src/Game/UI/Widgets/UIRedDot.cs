using Game.Play.Tracks;
using Game.Sound;

namespace Game.UI.Widgets;

/// <summary>Marks a button with a red dot if something behind it waits for the player.</summary>
public sealed class UIRedDot : UIObject
{
    private const float CheckSec = 3;

    public Type levelUpType;
    public required Entity root;

    private bool hasLooked;   // false until the first check, which plays no sound because its mark may be an old one

    public enum Type
    {
        Equip = 0,
        Weapon = 1,
        Relic = 2,
        RelicSummon = 3,
        BeginnerQuest = 4,
        Fortune = 5,
        Laboratory = 6,
        Quest = 7,
        Store = 8,
        BattlePass = 9,
        Probe = 10,
        Star = 11,
        BaseCamp = 12,
        BaseCampLevelUp = 13,
        HeroRelic = 14,
        HeroUpgrade = 15,
        Roguelike = 16,
    }

    public static bool Equip() => EquipLevelUpGroup.FindAll().Count > 0 || Inventory.CanLevelUpAnyCompanion() || HeroUpgrade()
        || Equipment.GetCompanion().CanStarUp() || Equipment.FindBetterCompanion().IsValid()
        || HeroRelic() || RuneCombining.IsPossible(DataBase.Current);

    public static bool Weapon() => Inventory.GetFixedWeaponItems().Any(gun => gun.CanLevelUp());

    public static bool Relic() => Inventory.GetRelicItems().Any(relic => relic.CanLevelUp());

    /// <summary>Whether a new study can begin in the laboratory.</summary>
    public static bool Laboratory() =>
        !DataBase.Current.GetLobby().GetLaboratory().IsStudying() || DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.Mastery).IsPassed();

    /// <summary>Whether the selected hero has a free slot and the player a relic for it.</summary>
    public static bool HeroRelic() => Hero.CanEquipAnyRelic();

    public static bool HeroUpgrade() => Hero.HasFreePrimaryPoint() || Hero.CanStarUp();

    public static bool BaseCamp() => CampTasks.CanRunFortune() || RelicSummon();

    public static bool BaseCampLevelUp() => CampTasks.CanRankUp() || CampTasks.CanTrainAny() || CampTasks.CanLevelUpRelic();

    public static bool RelicSummon() => CampTasks.CanSummonRelic();

    /// <summary>Whether today's free offer or a parcel waits for the player.</summary>
    public static bool Store() => !DataBase.Current.GetStore().GetStoreRandom().GetItem(0).IsSoldOut() || HasParcels();

    public static bool HasParcels() => Inventory.GetAmount(ItemIds.Parcel) > 0 || Inventory.GetAmount(ItemIds.GoldenParcel) > 0;

    /// <summary>Whether heroes have come back from a probe.</summary>
    public static bool Probe() => DataBase.Current.Tables.GetRows<RowProbe>()
        .Any(row => !row.Lock && DataBase.Current.GetWorldMap().GetProbe(row.Id).IsCompleted());

    /// <summary>Whether the player can claim a star reward.</summary>
    public static bool Star() => DataBase.Current.Tables.GetRows<RowDungeon>()
        .Any(row => !row.Lock && row.IsMainDungeon() && DataBase.Current.GetWorldMap().GetDungeonStar(row.Id).GetRewardableStar() >= 1);

    /// <summary>Whether the wheel of fortune is unlocked and can be turned today.</summary>
    public static bool Fortune() => DataBase.Current.GetLobby().GetFortune() is var wheel && wheel.IsOpen() && wheel.CanRun();

    public static bool Quest() => WaitingRewards.HasAny();

    public static bool BeginnerQuest() => WaitingRewards.HasBeginnerQuest();

    /// <summary>Whether the player has a key for the locked chests of the tower.</summary>
    public static bool Roguelike() => Inventory.GetAmount(ItemIds.ChestKey) > 0;

    public static bool BattlePass() => new BattlePassTrack().HasClaimableReward();

    protected override void Init()
    {
        root.SetActive(false);
        Entity.Add(new ClockWatch(Look, CheckSec));
    }

    private static HeroDataWrapper Hero => DataBase.Current.GetLobby().GetHeroDatas().GetSelected();

    private static EquipmentDataWrapper Equipment => DataBase.Current.GetLobby().GetEquipment();

    private static InventoryDataWrapper Inventory => DataBase.Current.GetLobby().GetInventory();

    private void Look()
    {
        var isDue = IsDue();
        if (isDue && !root.ActiveSelf && hasLooked)
            this.GetSoundManager()?.PlayCue(nameof(UIRedDot), "appear");
        root.SetActive(isDue);
        hasLooked = true;
    }

    private bool IsDue() => levelUpType switch
    {
        Type.Equip => Equip(),
        Type.Weapon => Weapon(),
        Type.Laboratory => Laboratory(),
        Type.BeginnerQuest => BeginnerQuest(),
        Type.Quest => Quest(),
        Type.BattlePass => BattlePass(),
        Type.RelicSummon => RelicSummon(),
        Type.Store => Store(),
        Type.Probe => Probe(),
        Type.Star => Star(),
        Type.Fortune => Fortune(),
        Type.BaseCamp => BaseCamp(),
        Type.Relic => Relic(),
        Type.BaseCampLevelUp => BaseCampLevelUp(),
        Type.HeroRelic => HeroRelic(),
        Type.HeroUpgrade => HeroUpgrade(),
        Type.Roguelike => Roguelike(),
        _ => false,
    };
}
