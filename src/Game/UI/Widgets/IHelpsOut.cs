namespace Game.UI.Widgets;

/// <summary>Sells a player what he lacks when he wants to pay for something.</summary>
public interface IHelpsOut
{
    /// <param name="lackingItem">what lacks</param>
    /// <param name="lackingAmount">how much of it</param>
    /// <param name="bought">goes on once the player has bought it</param>
    /// <returns>whether it sells that</returns>
    bool TryHelp(int lackingItem, int lackingAmount, Action bought);
}
