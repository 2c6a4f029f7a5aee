namespace Zantor.UI;

/// <summary>
/// Knows the views of the loaded scenes, so that the game can find them by type. It also knows the current page and the open popups, in the
/// order in which the back key closes them. All views are removed when a mode leaves. Asking for a view that is in no scene logs an error,
/// because otherwise only the player would notice that a button does nothing; use <see cref="FindIfThere{T}"/> for views that may be
/// missing.
/// </summary>
public sealed class UIManager
{
    private readonly List<UIPage> pages = [];
    private readonly List<UIPopup> popups = [];
    private readonly List<UIObject> objects = [];
    private readonly List<UIObject> backStack = [];   // the open page and popups, the topmost one last
    private readonly HashSet<Type> missed = [];
    private IToastView? toastView;
    private ILoadingView? loadingView;
    private string? heldToast;

    public UIPage? CurrentPage { get; private set; }

    /// <summary>Whether the loading view hides all others.</summary>
    public bool IsLoading { get; private set; }

    /// <summary>Whether the loading view still covers a part of the screen. It needs a moment to disappear.</summary>
    public bool IsCovered => loadingView?.IsShown == true;

    /// <summary>Raised when a popup opens (true) or closes (false).</summary>
    public event Action<bool>? PopupMoved;

    public UIManager AddPage(UIPage page)
    {
        pages.Add(page);
        page.OnOpenPage = SetCurrentPage;
        page.OnClosePage = static _ => { };
        return this;
    }

    public UIManager RemovePage(UIPage page)
    {
        (page.OnOpenPage, page.OnClosePage) = (null, null);
        pages.Remove(page);
        return this;
    }

    /// <summary>Prepares all pages behind the loading view, so that the player does not have to wait when he first opens each of them.</summary>
    public async Task PreparePages()
    {
        if (!Runtime.Current.Options.IsWindowed)
            return;   // a game without a window, as in tests, has no player who would have to wait
        foreach (var page in pages.ToArray())
            await page.Prepare();
    }

    public UIManager AddPopup(UIPopup popup)
    {
        popups.Add(popup);
        popup.OnOpenPopup = AddToBackStack;
        popup.OnClosePopup = RemoveFromBackStack;
        return this;
    }

    public UIManager RemovePopup(UIPopup popup)
    {
        (popup.OnOpenPopup, popup.OnClosePopup) = (null, null);
        popups.Remove(popup);
        return this;
    }

    /// <summary>Registers a view that is neither a page nor a popup, so that <see cref="FindObject{T}"/> finds it until it is released.</summary>
    public UIManager AddObject(UIObject view)
    {
        objects.Add(view);
        return this;
    }

    public UIManager RemoveObject(UIObject view)
    {
        objects.Remove(view);
        return this;
    }

    public UIManager SetToastView(IToastView? view)
    {
        toastView = view;
        return this;
    }

    public UIManager SetLoadingView(ILoadingView? view)
    {
        loadingView = view;
        return this;
    }

    public T? FindPage<T>()
        where T : class => Find<T, UIPage>(pages) ?? Miss<T>();

    public T? FindPopup<T>()
        where T : class => Find<T, UIPopup>(popups) ?? Miss<T>();

    public T? FindObject<T>()
        where T : class => Find<T, UIObject>(objects) ?? Miss<T>();

    /// <summary>The first page, popup or other view of that class; null while no loaded scene has one.</summary>
    public T? FindIfThere<T>()
        where T : class => Find<T, UIPage>(pages) ?? Find<T, UIPopup>(popups) ?? Find<T, UIObject>(objects);

    /// <summary>All registered views of that class. Views may be added or removed during the enumeration.</summary>
    public IEnumerable<T> FindObjects<T>()
    {
        foreach (var view in objects.ToArray())
        {
            if (view is T found)
                yield return found;
        }
    }

    public IEnumerable<T> FindViews<T>() => ((IEnumerable<UIObject>)[.. pages, .. popups, .. objects]).OfType<T>();

    public bool HasOpenPopup() => FindTop() != null;

    public UIPopup? GetTopPopup() => FindTop() as UIPopup;

    /// <summary>Handles the back key: closes the topmost popup, unless the player has to answer it. False when there is none.</summary>
    public bool GoBack()
    {
        if (GetTopPopup() is not { } popup)
            return false;
        if (popup.ClosesWithBackKey)
            popup.Close();
        return true;
    }

    /// <summary>Closes all popups from the top, including any that open meanwhile. Those that the player has to answer stay.</summary>
    public void CloseAllPopups()
    {
        while (backStack.FindLast(view => view.Exists() && view is UIPopup { ClosesWithBackKey: true }) is UIPopup popup)
        {
            RemoveFromBackStack(popup);   // removed before it closes, because a popup may open again while it is closing
            popup.Close();
        }
    }

    /// <summary>Blocks all touches, or allows them again.</summary>
    public void SetBlocked(bool isBlocked)
    {
        var view = FindIfThere<IBlockingView>();   // can be missing, because its scene may be unloaded before the block ends
        if (isBlocked)
            view?.Open();
        else
            view?.Close();
    }

    /// <summary>Shows a short message. While the loading view is open, only the latest one is kept and shown afterwards.</summary>
    public void ShowToast(string message)
    {
        if (IsLoading)
            heldToast = message;
        else
            toastView?.ShowToast(message);
    }

    public void ShowLoading(string text)
    {
        IsLoading = loadingView != null;
        loadingView?.ShowLoading(text);
    }

    public void HideLoading()
    {
        loadingView?.HideLoading();
        IsLoading = false;
        if (heldToast is { } message)
            ShowToast(message);
        heldToast = null;
    }

    /// <summary>Removes all views except the toast and the loading view.</summary>
    public void Clear()
    {
        CurrentPage = null;
        pages.Clear();
        popups.Clear();
        objects.Clear();
        backStack.Clear();
    }

    private void SetCurrentPage(UIPage page)
    {
        var previous = CurrentPage;
        if (page == previous)
            return;
        if (previous.Exists())
            previous.Close();
        CurrentPage = page;
    }

    private void AddToBackStack(UIPopup popup)
    {
        backStack.Add(popup);
        PopupMoved?.Invoke(true);
    }

    private void RemoveFromBackStack(UIPopup popup)
    {
        var place = backStack.LastIndexOf(popup);
        if (place < 0)
            return;
        backStack.RemoveAt(place);
        PopupMoved?.Invoke(false);
    }

    // Finds the topmost view that is open. Popups that were destroyed while they were open are skipped.
    private UIObject? FindTop()
    {
        for (var i = backStack.Count - 1; i >= 0; i--)
        {
            if (backStack[i].Exists())
                return backStack[i];
        }
        return null;
    }

    private T? Miss<T>()
        where T : class
    {
        if (missed.Add(typeof(T)))
            Log.Error($"No loaded scene has a {typeof(T).Name}");
        return null;
    }

    private static T? Find<T, TView>(List<TView> views)
        where T : class
        where TView : UIObject
    {
        for (var i = 0; i < views.Count; i++)
        {
            if (views[i] is T found && views[i].Exists())
                return found;
        }
        return null;
    }
}
