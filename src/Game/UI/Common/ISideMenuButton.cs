namespace Game.UI.Common;

/// <summary>An entry of the side menu. It decides by itself whether the player can see it yet.</summary>
public interface ISideMenuButton
{
    void SetUp();

    /// <summary>Whether something waits behind this entry, so that the folded menu can show a mark.</summary>
    bool IsCalling => false;
}
