using Engine.Tweens;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Gear.Merging;

/// <summary>The cells that show the results of a merge. They appear one after the other.</summary>
internal sealed class ResultCells(UIInventoryItem prefab, Transform list)
{
    private const float PauseSec = 0.08f;
    private const float LongestSec = 0.8f;
    private const float GrowSec = 0.16f;
    private const float SettleSec = 0.08f;

    private readonly Cells<UIInventoryItem> cells = new(prefab);

    /// <summary>Opens and fills a cell for each thing.</summary>
    public void Show<T>(IReadOnlyCollection<T> things, Action<UIInventoryItem, T> fill)
    {
        cells.Clear();
        list.LookClosely(things.Count);
        var pause = Math.Min(PauseSec, LongestSec / Math.Max(1, things.Count));
        foreach (var (i, thing) in things.Index())
        {
            var cell = cells.Add();
            fill(cell, thing);
            cell.button.Enabled = false;   // a click anywhere closes the view, also on a cell
            SpringUp(cell.Transform, i * pause);
        }
    }

    private void SpringUp(Transform cell, float delay)
    {
        var size = prefab.Transform.LocalScale.X;
        cell.LocalScale = default;
        Tween.Sequence().Unscaled().Interval(delay)
            .Append(Tween.Scale(cell, size * 1.18f, GrowSec).Ease(Ease.OutCubic))
            .Append(Tween.Scale(cell, size, SettleSec));
    }
}
