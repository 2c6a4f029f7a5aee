using System.Numerics;
using Game.UI.Pages;

namespace AutoPlayer;

/// <summary>Something to do in the lobby before the next run.</summary>
internal abstract class Errand
{
    /// <summary>The name for messages.</summary>
    public abstract string Name { get; }

    public abstract bool HasWork { get; }

    protected static DataBase Data => DataBase.Current;

    protected static UIManager Manager => Framework.GetInstance().GetUIManager();

    protected static PageActivity? Page => Framework.GetInstance().GetCurrentMode()?.GetCurrentPage();

    protected static bool IsOnMap => Page is PageWorldMap { IsMoving: false };

    /// <summary>An empty place, where a tap only skips what is being shown.</summary>
    protected static Vector2 EmptyPlace => Runtime.Current.Screen.Size * new Vector2(0.5f, 0.05f);

    protected Views Views { get; } = new(Runtime.Current);

    /// <summary>The next place to tap; null when nothing is left to do.</summary>
    public abstract Vector2? FindStep();

    protected static bool IsShown<T>()
        where T : UIObject => Manager.FindIfThere<T>() is { Entity.ActiveInHierarchy: true };
}
