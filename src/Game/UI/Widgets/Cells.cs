using System.Collections;

namespace Game.UI.Widgets;

/// <summary>
/// The cells that a list shows, in their order. They are copies of its pattern, made when they are needed and used again.
/// </summary>
/// <param name="pattern">stays hidden itself</param>
/// <param name="whenMade">is told of each new cell, once</param>
public sealed class Cells<T>(T pattern, Action<T>? whenMade = null) : IReadOnlyList<T>
    where T : UIObject
{
    private readonly List<T> made = [];

    public int Count { get; private set; }

    public T this[int index] => index < Count ? made[index] : throw new ArgumentOutOfRangeException(nameof(index));

    /// <summary>Opens one more cell.</summary>
    /// <param name="list">where it goes, if not beside the pattern</param>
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
            cell.Entity.SiblingIndex = list.Children.Count;   // behind those that were added before, wherever it has been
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
