namespace Game.UI.Lobby.Entry;

/// <summary>The picture of a dungeon's theme.</summary>
public sealed class UIThemaSelector : UIObject
{
    public required Entity thema1;
    public required Entity thema2;
    public required Entity thema3;
    public required Entity thema4;
    public required Entity thema5;

    public void SetUp(DungeonSubType theme)
    {
        thema1.SetActive(theme == DungeonSubType.Thema1);
        thema2.SetActive(theme == DungeonSubType.Thema2);
        thema3.SetActive(theme == DungeonSubType.Thema3);
        thema4.SetActive(theme == DungeonSubType.Thema4);
        thema5.SetActive(theme == DungeonSubType.Thema5);
    }
}
