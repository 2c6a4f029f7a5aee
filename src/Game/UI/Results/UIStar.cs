using Engine.Tweens;

namespace Game.UI.Results;

/// <summary>Shows the stars that the player has earned in a dungeon. They fall onto their places one after another.</summary>
public sealed class UIStar : UIObject
{
    private const float LandSec = 0.4f;
    private const float PauseSec = 0.25f;
    private const float NewScale = 2.6f;
    private const float ImpactSec = 0.12f;   // time that the new star takes to fall, until it lands
    private const float Jolt = 16;

    public required Entity star0;
    public required Entity star1;
    public required Entity star2;
    public required Entity star3;

    private int count;
    private Entity row = null!;   // the row that is shown
    private Tween last;

    public event Action? StarFalls;

    public void SetUp(int dungeonId)
    {
        count = DataBase.Current.GetWorldMap().GetDungeonStar(dungeonId).GetStarCount();
        ReadOnlySpan<Entity> rows = [star0, star1, star2, star3];
        for (var i = 0; i < rows.Length; i++)
            rows[i].SetActive(i == count);
        row = rows[count];
        for (var i = 0; i < count; i++)
            last = Land(i, fromScale: 0);
    }

    /// <summary>Lets the newest star, which the player has just earned, fall from a greater height than the others.</summary>
    public void PlayNewStar()
    {
        if (count == 0)
            return;
        last.Kill();
        last = Land(count - 1, NewScale);
        Tween.Sequence().Interval(((count - 1) * PauseSec) + ImpactSec).Call(() =>
        {
            if (this.Exists())
                Tween.Shake(Transform, new(0, Jolt, 0), seconds: 0.25f);
        });
    }

    private Tween Land(int index, float fromScale)
    {
        var star = row.Children[index].Transform;
        star.LocalScale = new(0, 0, 1);   // each star stays invisible until its own animation begins
        return Tween.Sequence().Interval(index * PauseSec).Call(() => StarFalls?.Invoke())
            .Append(Tween.Value(() => fromScale, scale => star.LocalScale = new(scale, scale, 1), 1, LandSec).Ease(Ease.OutBack));
    }
}
