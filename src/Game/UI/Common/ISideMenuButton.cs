namespace Game.UI.Common;

/// <summary>An entry of the side menu. It decides by itself whether the player can see it yet.</summary>
public interface ISideMenuButton
{
    void SetUp();

    /// <summary>Whether there is something to do behind this entry. If so, the folded menu shows a mark.</summary>
    bool IsCalling => false;
}
