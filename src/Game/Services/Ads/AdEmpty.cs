namespace Game.Services.Ads;

/// <summary>
/// For a game without advertisements: grants each request at once, and tells the player why there was nothing to watch.
/// </summary>
public sealed class AdEmpty : SceneObject, IAdProvider
{
    public void ShowRewarded(int placement, Action<bool> done)
    {
        done(true);
        this.GetUIManager().ShowToast(RowText.GetText("Ads_OnTheHouse"));
    }

    public void ShowInterstitial(int placement, Action<bool> done) => done(true);

    public void ShowExtra1(int placement, Action<bool> done) => done(true);

    public void ShowExtra2(int placement, Action<bool> done) => done(true);
}
