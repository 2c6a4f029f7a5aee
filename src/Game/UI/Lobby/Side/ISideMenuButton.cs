namespace Game.UI.Lobby.Side;

/// <summary>An entry of the side menu. It decides by itself whether the player can see it yet.</summary>
public interface ISideMenuButton
{
    void SetUp();
}
