namespace Game.Services.Ads;

/// <summary>
/// Shows advertisements. Each request is answered once, on the main thread: with true when the player has seen it to its
/// end and, for a rewarded one, has earned the reward.
/// </summary>
public interface IAdProvider
{
    void ShowRewarded(int placement, Action<bool> done);

    void ShowInterstitial(int placement, Action<bool> done);

    void ShowExtra1(int placement, Action<bool> done);

    void ShowExtra2(int placement, Action<bool> done);

    /// <summary>The game ends: whoever waits is answered now.</summary>
    void FinishNow() { }
}
