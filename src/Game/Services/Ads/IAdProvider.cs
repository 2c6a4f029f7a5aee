namespace Game.Services.Ads;

/// <summary>
/// Shows advertisements. Each request is answered once, on the main thread: with true when the player has watched to the
/// end and, for a rewarded advertisement, has earned the reward.
/// </summary>
public interface IAdProvider
{
    void ShowRewarded(int placement, Action<bool> done);

    void ShowInterstitial(int placement, Action<bool> done);

    void ShowExtra1(int placement, Action<bool> done);

    void ShowExtra2(int placement, Action<bool> done);

    /// <summary>Called when the game closes: answers the open request at once.</summary>
    void FinishNow() { }
}
