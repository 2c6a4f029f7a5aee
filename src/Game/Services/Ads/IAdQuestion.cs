namespace Game.Services.Ads;

/// <summary>The view that asks the player before an advertisement with a reward.</summary>
public interface IAdQuestion
{
    void Ask(Action whenConfirmed);
}
