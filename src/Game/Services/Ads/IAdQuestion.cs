namespace Game.Services.Ads;

/// <summary>The view that asks the player before an advertisement with a reward.</summary>
public interface IAdQuestion
{
    /// <param name="placement">who asks, which tells what the advertisement brings</param>
    /// <param name="whenConfirmed">shows it</param>
    void Ask(int placement, Action whenConfirmed);
}
