using System.Numerics;
using Engine.UI;

namespace Game.UI.Widgets;

/// <summary>
/// Cells for any number of things. There are only as many cells as fit on the screen; those that scroll out at one end are
/// used again at the other.
/// </summary>
/// <param name="pattern">the cell to copy, in a list that scrolls</param>
/// <param name="cells">the copies of the pattern</param>
/// <param name="show">fills a cell with the thing of this number</param>
public sealed class LongList<T>(T pattern, Cells<T> cells, Action<T, int> show)
    where T : UIObject
{
    private const int RowsAround = 2;   // rows above and below the visible ones: one that is partly visible, and one more for the focus to move to

    private readonly ScrollView window = pattern.Entity.GetInParents<ScrollView>()!;
    private readonly GridLayout grid = pattern.Entity.GetInParents<GridLayout>()!;
    private readonly List<Entity> places = [];   // an entity for each thing, even while it has no cell, so that the list has its full length
    private int count;
    private int first;

    private float RowHeight => grid.CellSize.Y + grid.Gap.Y;

    public void Fill(int number)
    {
        count = number;
        while (places.Count < count)
            places.Add(AddPlace());
        for (var i = 0; i < places.Count; i++)
            places[i].SetActive(i < count);
        cells.Clear();
        var most = grid.Columns * ((int)(window.Viewport.Height / RowHeight) + (2 * RowsAround));
        while (cells.Count < Math.Min(count, most))
            cells.Add();
        first = FindFirst();
        for (var i = first; i < first + cells.Count; i++)
            Put(i);
    }

    /// <summary>Moves the cells if the player has scrolled. Has to be called each frame.</summary>
    public void Follow()
    {
        var before = first;
        first = FindFirst();
        for (var i = first; i < first + cells.Count && first != before; i++)
        {
            if (i < before || i >= before + cells.Count)
                Put(i);
        }
    }

    private int FindFirst() =>
        Math.Clamp(((int)(window.Offset / RowHeight) - RowsAround + 1) * grid.Columns, 0, Math.Max(0, count - cells.Count));

    private void Put(int number)
    {
        var cell = cells[number % cells.Count];
        cell.Entity.SetParent(places[number], keepWorldPlace: false);
        cell.Transform.LocalPosition = Vector3.Zero;
        cell.Open();
        show(cell, number);
    }

    private Entity AddPlace()
    {
        var place = new Entity("Place", grid.Entity);
        place.Add(new Element { Size = grid.CellSize });
        return place;
    }
}
