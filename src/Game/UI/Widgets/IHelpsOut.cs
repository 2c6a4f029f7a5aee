namespace Game.UI.Widgets;

/// <summary>A view that can sell the player what he lacks to pay a price.</summary>
public interface IHelpsOut
{
    /// <param name="lackingItem">the item of which the player has too little</param>
    /// <param name="lackingAmount">how much is missing</param>
    /// <param name="bought">called when the player has bought it</param>
    /// <returns>whether the view sells this item</returns>
    bool TryHelp(int lackingItem, int lackingAmount, Action bought);
}
