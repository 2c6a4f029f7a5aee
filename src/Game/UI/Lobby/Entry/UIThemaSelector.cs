using Engine.UI;
using Game.Fights.Effects;

namespace Game.UI.Lobby.Entry;

/// <summary>The picture of a dungeon: its theme and its boss.</summary>
public sealed class UIThemaSelector : UIObject
{
    private const float HostHeight = 150;

    private static readonly Color shadow = Color.Parse("#3b2d63").WithAlpha(0.7f);

    public required Entity thema1;
    public required Entity thema2;
    public required Entity thema3;
    public required Entity thema4;
    public required Entity thema5;
    public Figure[] bosses = [];   // one boss for each theme
    public Image[] stones = [];    // the floors and walls in the picture
    public Figure[] things = [];   // things that stand or hang in the picture of the dungeon
    public required Figure host;

    private string[] stoneNames = [];
    private string[] thingNames = [];

    protected override void Init()
    {
        stoneNames = [.. stones.Select(stone => stone.Sprite?.Name ?? "")];
        thingNames = [.. things.Select(thing => thing.Sprite?.Name ?? "")];
    }

    public void SetUp(DungeonSubType theme)
    {
        thema1.SetActive(theme == DungeonSubType.Thema1);
        thema2.SetActive(theme == DungeonSubType.Thema2);
        thema3.SetActive(theme == DungeonSubType.Thema3);
        thema4.SetActive(theme == DungeonSubType.Thema4);
        thema5.SetActive(theme == DungeonSubType.Thema5);
    }

    /// <summary>
    /// Shows the monster that is typical of the dungeon, with the theme's boss as a shadow behind it. In the boss's own dungeon, only the boss is shown.
    /// </summary>
    public void ShowHost(int dungeonId)
    {
        ShowPlace(RoomTheme.Of(RunPlace.Of(dungeonId)));
        var row = DataBase.Current.Tables.FindMonsterNew(RunPlace.Of(dungeonId).FindHost());
        foreach (var boss in bosses)
            boss.Color = row.IsValid() ? shadow : Color.White;
        host.Entity.SetActive(row.IsValid());
        if (!row.IsValid() || Runtime.Current.Sprites.Find(row.Path.ToLowerInvariant()) is not { } sprite)
            return;
        host.Sprite = sprite;
        host.Transform.LocalScale = new(HostHeight / sprite.Size.Y, HostHeight / sprite.Size.Y, 1);
    }

    // Shows the same floors, walls and objects as in the rooms of the dungeon.
    private void ShowPlace(RoomTheme place)
    {
        foreach (var (stone, name) in stones.Zip(stoneNames))
            stone.Sprite = place.Find(name);
        foreach (var (thing, name) in things.Zip(thingNames))
            thing.Sprite = place.Find(name);
    }
}
