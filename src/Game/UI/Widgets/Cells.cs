using System.Collections;

namespace Game.UI.Widgets;

/// <summary>
/// The cells of a list, in their order. They are copies of a pattern, made when they are needed. When the list is filled again, it uses the same cells.
/// </summary>
/// <param name="pattern">the cell to copy, which stays hidden itself</param>
/// <param name="whenMade">called once with each new cell</param>
public sealed class Cells<T>(T pattern, Action<T>? whenMade = null) : IReadOnlyList<T>
    where T : UIObject
{
    private readonly List<T> made = [];

    public int Count { get; private set; }

    public T this[int index] => index < Count ? made[index] : throw new ArgumentOutOfRangeException(nameof(index));

    /// <param name="list">the parent of the cell, if not that of the pattern</param>
    public T Add(Entity? list = null)
    {
        if (Count == made.Count)
        {
            made.Add(pattern.Entity.Copy(list).Get<T>()!);
            whenMade?.Invoke(made[^1]);
        }
        var cell = made[Count++];
        if (list != null)
        {
            cell.Entity.SetParent(list, keepWorldPlace: false);
            cell.Entity.SiblingIndex = list.Children.Count;   // a cell that was used before is still at its old place, so it is moved to the end
        }
        cell.Open();
        return cell;
    }

    public void Clear()
    {
        foreach (var cell in made)
            cell.Close();
        Count = 0;
    }

    public IEnumerator<T> GetEnumerator() => made.Take(Count).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
