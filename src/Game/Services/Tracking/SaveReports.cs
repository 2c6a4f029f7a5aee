namespace Game.Services.Tracking;

/// <summary>Reports what happens to the player's save. The save cannot report this itself, since its code must not depend on the services.</summary>
public sealed class SaveReports : SceneObject
{
    private DataBase data = null!;

    protected override void Init()
    {
        data = DataBase.Current;
        data.SignedUp += OnSignedUp;
        data.LoggedIn += OnLoggedIn;
        data.RunStarted += OnRunStarted;
        data.Rewarded += OnRewarded;
    }

    protected override void Release()
    {
        base.Release();
        data.SignedUp -= OnSignedUp;
        data.LoggedIn -= OnLoggedIn;
        data.RunStarted -= OnRunStarted;
        data.Rewarded -= OnRewarded;
    }

    private void OnSignedUp() => this.GetTracking()?.LogEvent(new EventParam(IsUnique: true, "Signup"));

    private void OnLoggedIn()
    {
        this.GetTracking()?.LogEvent(new EventParam(IsUnique: false, "Login"));
        ACommonLog.RefreshContext(this, DataBase.Run?.GetStage().GetDungeon());   // a run that was interrupted goes on
    }

    private void OnRunStarted() => ACommonLog.RunStarted(this);

    private void OnRewarded(int itemId, int amount) => TrackingEvents.LogRewardCurrency(this.GetTracking(), itemId, amount, "Dungeon");
}
