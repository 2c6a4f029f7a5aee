using Game.Services.Remote;

namespace Game.Services.Ads;

/// <summary>
/// Sorts players by how they use advertisements, and decides whether an advertisement without a reward may interrupt the game now. The remote settings say
/// how many may come a day, and after how many dungeons.
/// </summary>
public sealed class UserState : SceneObject
{
    private const string EnteredKey = "DailyEnterDungeonCount";
    private const string ShownKey = "ShowInterstitialAdCount";
    private const double SecondsBetweenChecks = 1;

    private bool isInitialized;
    private Type type;
    private double nextCheckAt;

    public enum Type
    {
        AdFree = 0,
        PayedUser = 1,

        /// <summary>The player has watched a rewarded advertisement not long ago.</summary>
        CurrentAdUser = 2,

        NoAdUser = 3,
    }

    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    private RemoteConfgInterstitialAd? Policy => this.GetService<RemoteConfigFirebase>()?.Config;

    private ScheduleInfoDataWrapper TypeCheck => DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.CheckUserType);

    /// <summary>Does nothing until the save and the remote settings are there. They may never come, so <see cref="Tick"/> tries again each frame.</summary>
    protected override void Init()
    {
        if (!DataBase.HasLoaded || Policy == null)
            return;
        isInitialized = true;
        type = EvaluateType();
        ReportUserSegment(type);
    }

    protected override void Tick(float deltaTime)
    {
        if (!isInitialized)
        {
            Init();
            return;
        }
        if (type == Type.AdFree || Runtime.Current.Clock.GameTime < nextCheckAt)
            return;
        nextCheckAt = Runtime.Current.Clock.GameTime + SecondsBetweenChecks;
        var now = EvaluateType();
        if (now == type)
            return;
        type = now;
        ReportUserSegment(type);
    }

    public Type EvaluateType()
    {
        var store = DataBase.Current.GetStore();
        if (store.GetStoreVIP().IsAdFree())
            return Type.AdFree;
        if (store.GetStoreIAP().HasBought(static pid => DataBase.Current.Tables.FindStoreAdFreeByPid(pid).IsValid()))
            return Type.PayedUser;
        return TypeCheck.IsPassed() ? Type.NoAdUser : Type.CurrentAdUser;
    }

    public static void ReportUserSegment(Type type)
    {
        if (type is Type.PayedUser or Type.CurrentAdUser or Type.NoAdUser)
            AFirebase.SetUserSegment(type switch { Type.PayedUser => "PU", Type.CurrentAdUser => "NPU1", _ => "NPU2" });
    }

    public bool CanShowInterstitial()
    {
        var policy = EvaluateType() switch
        {
            Type.NoAdUser => Policy?.NPU2,
            Type.PayedUser => Policy?.PU,
            _ => Policy?.NPU1,
        };
        return policy != null && GetShowInterstitialAdCount() < policy.daily_cap && policy.dungeon_per_ad != 0
            && GetDailyEnterDungeonCount() % policy.dungeon_per_ad == 0;
    }

    public static int GetDailyEnterDungeonCount() => Stored.GetInt(EnteredKey);

    public static int GetShowInterstitialAdCount() => Stored.GetInt(ShownKey);

    public void EnterDungeon() => Store(EnteredKey, GetDailyEnterDungeonCount() + 1);

    public void CountInterstitial() => Store(ShownKey, GetShowInterstitialAdCount() + 1);

    public void ResetDailyCounters()
    {
        Store(EnteredKey, 0);
        Store(ShownKey, 0);
    }

    /// <summary>Called after the player has watched a rewarded advertisement: for a while, advertisements without a reward interrupt the game less often.</summary>
    public void ScheduleTypeCheck()
    {
        if (Policy is { } policy)
            TypeCheck.SetAt(GetFramework().GetNow().AddSeconds(policy.sec_npu_to_npu2));
    }

    private static void Store(string key, int count) => Stored.SetInt(key, count);
}
