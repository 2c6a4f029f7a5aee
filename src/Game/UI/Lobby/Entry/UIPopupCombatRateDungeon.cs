using Engine.UI;
using Game.Stats;

namespace Game.UI.Lobby.Entry;

/// <summary>Shows the player's place on a scale of difficulty for one dungeon. The higher the place, the easier the dungeon.</summary>
[InLobby]
public sealed class UIPopupCombatRateDungeon : UIPopup
{
    private const float Band = 0.2f;   // the part of the scale that each of the five difficulties takes up

    public required Element bg;    // the scale of difficulties
    public required Element pos;   // marks the player's place on the scale
    public required Figure heroIcon;
    public required Text txtTotal;
    public required Text txtVeryHard;
    public required Text txtHard;
    public required Text txtEasy;
    public required Text txtVeryEasy;

    public void OpenFor(int dungeonId)
    {
        Open();
        SetUp(dungeonId);
    }

    public void SetUp(int dungeonId)
    {
        var (tables, rate) = (DataBase.Current.Tables, this.GetCombatRate()?.CurrentCombatRate ?? 0);
        var row = tables.FindDungeonCombat(dungeonId);
        txtTotal.Content = $"{rate}";
        var need = row.RecommendCombat;
        foreach (var (limit, missing) in new[] { (txtVeryHard, row.DiffVeryHard), (txtHard, row.DiffHard), (txtEasy, row.DiffEasy), (txtVeryEasy, row.DiffVeryEasy) })
        {
            limit.Content = $"{need - missing}";
            limit.Entity.Parent!.SetActive(need > missing);   // nobody's combat rate is below 0, so the easiest dungeons lack the harder steps
        }
        var hero = tables.FindHeroNew(DataBase.Current.SelectedHero);
        if (hero.IsValid())
            heroIcon.Sprite = Runtime.Current.Sprites.Find(hero.Path.ToLowerInvariant());
        PlaceMarker(row, rate);
    }

    /// <summary>The player's place on the scale: 0 at the bottom, where the dungeon is hardest, and 1 at the top.</summary>
    public static float FindPlace(in RowDungeonCombat row, int rate)
    {
        ReadOnlySpan<int> limits = [row.DiffLowCap, row.DiffVeryEasy, row.DiffEasy, row.DiffHard, row.DiffVeryHard, row.DiffHighCap];
        var missing = row.RecommendCombat - rate;
        if (missing <= limits[0])
            return 1;
        for (var i = 1; i < limits.Length; i++)
        {
            if (missing > limits[i])
                continue;
            var way = (float)(missing - limits[i - 1]) / (limits[i] - limits[i - 1]);
            return 1 - (Band * (i - 1 + way));
        }
        return 0;
    }

    private void PlaceMarker(in RowDungeonCombat row, int rate)
    {
        // The panel is still growing while it opens, so places on the screen would be wrong. Places inside the panel are not affected.
        var place = bg.Transform.LocalPosition.Y + bg.Local.Y + (FindPlace(row, rate) * bg.Height);
        pos.Transform.LocalPosition = pos.Transform.LocalPosition with { Y = place };
    }
}
